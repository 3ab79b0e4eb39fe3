namespace MORV.Shared;

// Sets up the player's shop data.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Areas)]
    private void ClampShopTimes() =>
        Session.StoreSaveData.ClampTimes(Session.UtcNow, TimeSpan.FromSeconds(Session.GameSettings.OfferSettings.DisplayCooldown));
}

namespace MORV.Shared;

// The shop's records.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Areas)]
    private void ClampShopTimes() =>
        Session.StoreSaveData.ClampTimes(Session.UtcNow, TimeSpan.FromSeconds(Session.GameSettings.OfferSettings.m_displayCooldown));
}

using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>
/// One player at the real wire. After every call both sides must hold the same, and a refusal must have changed nothing.
/// </summary>
public abstract class HeroWire : IDisposable
{
    protected HeroWire() => Player = Rig.NewPlayer();

    protected ServiceRig Rig { get; } = new();
    protected WirePlayer Player { get; }
    protected GameSession Session => Player.Session;
    protected CombatantSaveData Maud => Session.Hero("maud-lanternhand");
    protected CombatantSaveData Ysk => Session.Hero("ysk-of-the-long-grass");

    public void Dispose() => Rig.Dispose();

    protected void Give(string sku, int amount = 1) => Rig.Arrange(Player, call => call.Changes.Give(sku, amount));

    /// <summary>The call is named like its request, unless a name is given.</summary>
    protected InventoryModifyingResponseMessage Ask(object request, PlayerDataResponseStatus expected = None, string? call = null)
    {
        var answer = Player.Ask<InventoryModifyingResponseMessage>(
            PLAYER_DATA_SERVICE, call ?? request.GetType().Name.Replace("RequestMessage", ""), request);
        Assert.Equal(expected, answer.Status);

        // The player's copy takes nothing from a refusal: if it is still in step, the service kept nothing either.
        Player.AssertInStep();
        return answer;
    }

    protected void SetProgress(CombatantSaveData hero, ProgressionType type, int value) =>
        Ask(new CSRSetCombatantProgressRequestMessage { InventoryID = hero.InventoryID, ForProgression = type, Progress = value });
}

namespace MORV.Client;

/// <summary>The player's own experience, whose levels stand in the game's settings and in no mapping.</summary>
public sealed class PlayerXPVisual : XPProgressionVisual
{
    protected override bool CanAnimate => true;

    protected override IProgressionCost? GetProgressionCostTable() => Session.GameSettings.GetPlayerProgression(Session.Loader);
}

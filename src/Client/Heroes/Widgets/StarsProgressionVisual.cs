namespace MORV.Client;

/// <summary>Shows a hero's stars. Each dice slot has its own star, so there may be gaps. Hidden for an enemy who has none.</summary>
public sealed class StarsProgressionVisual : ProgressionVisual
{
    public override void Refresh()
    {
        var bought = CurrentState?.m_heroRankFlags ?? HeroRankFlags.None;
        var stars = Enumerable.Range(0, HeroRankFlags_Extensions.RANK_COUNT).Select(star => bought.HasFlag((HeroRankFlags)(1 << star)) ? '*' : '-');
        Owner.IsActive = bought != HeroRankFlags.None;
        Owner.Get<Image>()!.Style = $"stars {string.Concat(stars)}";
    }
}

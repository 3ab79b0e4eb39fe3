namespace MORV.Client;

/// <summary>Shows a hero's progress as stars, out of the most that it can have.</summary>
public sealed class StarsProgressionVisual : ProgressionVisual
{
    protected override void Refresh() => Owner.Get<Image>()!.Style = $"stars {Shown} of {HeroRankFlags_Extensions.RANK_COUNT}";
}

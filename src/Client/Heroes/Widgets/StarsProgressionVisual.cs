namespace MORV.Client;

/// <summary>Progress as stars, in the image of its object: so many of all that a hero can have.</summary>
public sealed class StarsProgressionVisual : ProgressionVisual
{
    protected override void Refresh() => Owner.Get<Image>()!.Style = $"stars {Shown} of {HeroRankFlags_Extensions.RANK_COUNT}";
}

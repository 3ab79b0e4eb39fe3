namespace MORV.Client;

/// <summary>Shows a hero's progress as stars, out of the most that it can have. Hidden for an enemy who has none.</summary>
public sealed class StarsProgressionVisual : ProgressionVisual
{
    public override void Refresh()
    {
        Owner.IsActive = Shown > 0;
        Owner.Get<Image>()!.Style = $"stars {Shown} of {HeroRankFlags_Extensions.RANK_COUNT}";
    }
}

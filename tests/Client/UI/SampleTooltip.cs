namespace MORV.Tests;

/// <summary>A plain block with a tooltip card of its own.</summary>
internal sealed class SampleTooltip : AppearanceTooltipEmitter
{
    public override AppearanceComponent? Appearance => Shown;

    private AppearanceComponent? Shown { get; set; }

    /// <summary>Opens the card on the press, without waiting for the release.</summary>
    public override void OnPressed()
    {
        if (Card is null)
            EmitTooltip();
    }

    public static SampleTooltip Add(SceneObject parent, AppearanceComponent appearance)
    {
        var emitter = Blocks.Add(parent, 120, 30).Owner.Add<SampleTooltip>();
        emitter.Owner.Name = "emitter";
        emitter.Shown = appearance;
        return emitter;
    }
}

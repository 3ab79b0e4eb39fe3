namespace MORV.Shared;

/// <summary>Shows a template by its appearance.</summary>
public class AppearanceDisplayInfo(ICreatesDisplayInfo? originalObject, AppearanceComponent? appearance)
    : MORVDisplayInfo(originalObject)
{
    public AppearanceComponent? Appearance { get; set; } = appearance;

    /// <summary>The individual item that is displayed; null if it is only a type of item.</summary>
    public ItemSaveData? SaveData { get; set; }

    public override int SpriteTID => Appearance?.SpriteTID ?? 0;
    public override int ScaledEntryVisualTID => Appearance?.ScaledEntryVisualTID ?? 0;
    public override int FixedEntryVisualTID => Appearance?.FixedEntryVisualTID ?? 0;
    public override int TravelEffectTID => Appearance?.TravelEffectTID ?? 0;
    public override int FloatTextTID => Appearance?.FloatTextTID ?? 0;
    public override LocalizationText? Name => Appearance?.Name;
    public override LocalizationText? Description => Appearance?.Desc;
}

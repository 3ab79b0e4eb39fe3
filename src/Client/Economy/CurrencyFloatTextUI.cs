namespace MORV.Client;

/// <summary>
/// The rising text that shows how much of a currency was gained. For a currency that refills and is now full, it says so instead.
/// </summary>
public sealed class CurrencyFloatTextUI : FloatTextUI
{
    [FromLayout] private readonly SceneObject m_amtTextAnchor = null!, m_maxTextAnchor = null!;
    [FromLayout] private readonly Label m_maxText = null!;

    public override void Init(MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID, MORVDisplayInfo? displayInfo)
    {
        base.Init(madLibs, playSpeed, iconTID, displayInfo);
        var refilling = displayInfo?.OriginalObject as RegeneratingCurrencyTemplate;
        var isFull = refilling is not null && CurrencyHelpers.GetCurrencyBalanceSansTraveling(refilling) >= refilling.GetCapacity(Session);
        m_maxText.SetText("CURRENCY_NOW_FULL", MadlibBlock.With("NAME", refilling?.Appearance?.Name));
        m_amtTextAnchor.IsActive = !isFull;
        m_maxTextAnchor.IsActive = isFull;
    }
}

namespace MORV.Client;

/// <summary>The gain of a currency as it rises. One that refills, and is full with it, has a text of its own.</summary>
public sealed class CurrencyFloatTextUI : FloatTextUI
{
    private readonly SceneObject m_amtTextAnchor = null!, m_maxTextAnchor = null!;
    private readonly Label m_maxText = null!;

    public override void Init(MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID, MORVDisplayInfo? displayInfo)
    {
        base.Init(madLibs, playSpeed, iconTID, displayInfo);
        var refilling = displayInfo?.OriginalObject as RegeneratingCurrencyTemplate;
        var isFull = refilling is not null && CurrencyHelpers.GetCurrencyBalanceSansTraveling(refilling) >= refilling.GetCapacity(Session);
        m_maxText.SetText("CURRENCY_GAINED", (madLibs ?? new()).AddArg("NAME", refilling?.Appearance?.Name));
        (m_amtTextAnchor.IsActive, m_maxTextAnchor.IsActive) = (!isFull, isFull);
    }
}

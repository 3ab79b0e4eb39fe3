namespace MORV.Client;

/// <summary>The gain of a currency as it rises. One that refills, and is full with it, has a text of its own.</summary>
public sealed class CurrencyFloatTextUI : FloatTextUI
{
    private readonly SceneObject m_amtTextAnchor = null!, m_maxTextAnchor = null!;
    private readonly Label m_maxText = null!;

    public override void Init(MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID, MORVDisplayInfo? displayInfo)
    {
        base.Init(madLibs, playSpeed, iconTID, displayInfo);
        var isFull = displayInfo?.OriginalObject is RegeneratingCurrencyTemplate refilling
            && CurrencyHelpers.GetCurrencyBalanceSansTraveling(refilling) >= refilling.GetCapacity(Session);
        m_maxText.SetText("CURRENCY_THROWS_GAINED", madLibs ?? new());
        (m_amtTextAnchor.IsActive, m_maxTextAnchor.IsActive) = (!isFull, isFull);
    }
}

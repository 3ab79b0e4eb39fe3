namespace MORV.Client;

/// <summary>The gain of a currency as it rises; of one that refills, and is full with it, only that it is full.</summary>
public sealed class CurrencyFloatTextUI : FloatTextUI
{
    private readonly SceneObject m_amtTextAnchor = null!, m_maxTextAnchor = null!;

    public override void Init(MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID, MORVDisplayInfo? displayInfo)
    {
        base.Init(madLibs, playSpeed, iconTID, displayInfo);
        var isFull = displayInfo?.OriginalObject is RegeneratingCurrencyTemplate refilling
            && CurrencyHelpers.GetCurrencyBalanceSansTraveling(refilling) >= refilling.GetCapacity(Session);
        (m_amtTextAnchor.IsActive, m_maxTextAnchor.IsActive) = (!isFull, isFull);
    }
}

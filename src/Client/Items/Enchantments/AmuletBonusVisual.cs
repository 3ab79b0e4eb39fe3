namespace MORV.Client;

/// <summary>Shows an amulet's bonus in one of its states: whom it is for, and its effect at the amulet's level.</summary>
public sealed class AmuletBonusVisual : Component
{
    [FromLayout] private readonly SceneObject? m_unlockIcon;
    [FromLayout] private readonly DescriptorVisual? m_requiredDescriptorVisual;
    [FromLayout] private readonly Label m_talentDescriptionText = null!;

    private MadlibBlock m_values = new();
    private LocalizationText? m_description;

    /// <summary>Whether the first element hits the second one harder.</summary>
    public static bool IsStrongAgainstElement(int fromDescriptor, int toDescriptor) =>
        Session.CombatSettings.GetDamageModifier(fromDescriptor, toDescriptor) is > 1 and var factor && !MathHelpers.Approximately(factor, 1);

    /// <summary>Returns the values for the madlibs of the talent's description.</summary>
    /// <param name="level">The amulet's level, counted from 0.</param>
    public static MadlibBlock ValuesOf(int requiredDescriptorTID, TalentTemplate talent, int level)
    {
        var values = new MadlibBlock();
        if (talent.m_talentBehavior is StatTalentComponent stat)
            values.AddArg("AMT", DisplayNumbers.OfBonus(stat.GetDisplayValueForLevel(Session, level)));
        if (Session.GameSettings.IsElementDescriptor(requiredDescriptorTID))
        {
            var weaker = Session.GameSettings.ElementTIDs.FirstOrDefault(element => IsStrongAgainstElement(requiredDescriptorTID, element));
            if (Session.Loader.LoadAsset<DescriptorTemplate>(weaker) is { DisplayName: { } name })
                values.AddArg("ELEMENT", name);
        }
        return values;
    }

    public void Refresh(int requiredDescriptorTID, TalentTemplate? talent, int level)
    {
        m_requiredDescriptorVisual?.Initialize(requiredDescriptorTID);
        if (talent?.Appearance is not { } look)
            return;
        m_description = look.Desc;
        m_values = ValuesOf(requiredDescriptorTID, talent, level);
        m_talentDescriptionText.SetText(m_description, m_values);
    }

    /// <param name="value">As a fraction.</param>
    public void SetDisplayValue(float value) => m_talentDescriptionText.SetText(m_description, m_values.AddArg("AMT", DisplayNumbers.OfBonus(value)));

    /// <summary>Shows whether the upgrade would unlock the bonus, and not only increase it.</summary>
    public void SetUnlockDisplay(bool willUnlock) => m_unlockIcon?.IsActive = willUnlock;
}

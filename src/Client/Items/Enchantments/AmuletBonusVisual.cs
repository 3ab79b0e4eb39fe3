namespace MORV.Client;

/// <summary>Shows an amulet's bonus in one of its states: whom it is for, and its effect at the amulet's level.</summary>
public sealed class AmuletBonusVisual : Component
{
    [FromLayout] private readonly SceneObject? m_unlockIcon;
    [FromLayout] private readonly DescriptorVisual? m_requiredDescriptorVisual;
    [FromLayout] private readonly Label m_talentDescriptionText = null!;

    private MadlibBlock m_values = new();
    private LocalizationText? m_description;

    /// <summary>The stat that the talent raises; null if it does something else.</summary>
    private StatTemplate? m_stat;

    /// <summary>Whether the first element hits the second one harder.</summary>
    public static bool IsStrongAgainstElement(int fromDescriptor, int toDescriptor) =>
        Session.CombatSettings.GetDamageModifier(fromDescriptor, toDescriptor) is > 1 and var factor && !MathHelpers.Approximately(factor, 1);

    /// <param name="level">The amulet's level, counted from 0.</param>
    public void Refresh(int requiredDescriptorTID, TalentTemplate? talent, int level)
    {
        m_requiredDescriptorVisual?.Initialize(requiredDescriptorTID);
        if (talent?.Appearance is not { } look)
            return;
        m_description = look.Desc;
        m_values = new();
        if (Session.GameSettings.IsElementDescriptor(requiredDescriptorTID))
        {
            var weaker = Session.GameSettings.ElementTIDs.FirstOrDefault(element => IsStrongAgainstElement(requiredDescriptorTID, element));
            if (Session.Loader.LoadAsset<DescriptorTemplate>(weaker) is { DisplayName: { } name })
                m_values.AddArg("ELEMENT", name);
        }

        var behavior = talent.m_talentBehavior as StatTalentComponent;
        m_stat = Session.Loader.LoadAsset<StatTemplate>(behavior?.GetDisplayedMod(Session)?.m_statTID ?? tid.NULL);
        SetDisplayValue(behavior?.GetDisplayValueForLevel(Session, level) ?? 0);
    }

    public void SetDisplayValue(float value) => m_talentDescriptionText.SetText(m_description, m_values.AddWords("AMT", () => Write(value)));

    /// <summary>Writes an amount of the talent's stat as gear does.</summary>
    public string Write(float amount) => m_stat is null ? "" : ItemLine.Of(m_stat, amount).Text;

    /// <summary>Shows whether the upgrade would unlock the bonus, and not only increase it.</summary>
    public void SetUnlockDisplay(bool willUnlock) => m_unlockIcon?.IsActive = willUnlock;
}

namespace MORV.Client;

/// <summary>Who a hero is: name, stars, power, element, calling and people.</summary>
public sealed class CharacterDetailsPanel : Component
{
    private readonly Label m_nameText = null!, m_titleText = null!;
    private readonly Label? m_powerText;
    private readonly ProgressionVisual m_rankVisual = null!;
    private readonly Image m_element = null!;
    private readonly DescriptorVisual m_classDescriptor = null!, m_factionDescriptor = null!;
    private readonly Image? m_standingIcon;
    private readonly Label? m_standingText;
    private readonly SceneObject? m_talentsButton, m_talentsBadge;

    public void Show(CombatantInstance hero)
    {
        var (session, template, record) = (hero.GameSession, hero.Template!, hero.SaveData!);
        m_nameText.SetText(template.Appearance?.Name);
        m_titleText.SetText(template.Appearance?.Desc);
        m_powerText.SetNumber(hero.PowerRating);
        m_rankVisual.Initialize(record.Progress, template.m_progressionMappingTID);
        m_element.Style = $"element {template.Element()?.name}";
        m_classDescriptor.Initialize(session.GameSettings.GetCombatClassDescriptor(template.DescriptorTIDs));
        m_factionDescriptor.Initialize(session.GameSettings.GetFactionDescriptor(template.DescriptorTIDs));

        m_talentsButton?.IsActive = record is { m_unlocked: true, IsMercenary: false };
        m_talentsBadge?.IsActive = TalentNode.All.Any(node => node.StatusFor(record) == PlayerDataResponseStatus.None);

        var (icon, standing) = !record.m_unlocked ? ("lock", "SHEET_NOT_OWNED")
            : session.BoardTeam.Contains(record.InventoryID) ? ("check", "SHEET_IN_TEAM")
            : ("chair", "SHEET_WAITS");
        m_standingIcon?.Style = $"icon {icon}";
        m_standingText.SetText(standing);
    }
}

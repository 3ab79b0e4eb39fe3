namespace MORV.Client;

/// <summary>One customization option, with its picture and name, and whether it is new, locked or for patrons.</summary>
public class PlayerCustomizationOptionEntryVisual : EntryVisual
{
    [FromLayout] private readonly AppearanceVisualPanel? m_appearanceVisualPanel;
    [FromLayout] private readonly SceneObject? m_alertAnchor, m_lockAnchor, m_vipBadgeAnchor;

    /// <summary>Hidden where a larger name is shown beside the entry.</summary>
    [FromLayout] private readonly SceneObject? m_nameAnchor;
    [FromLayout] private readonly Label? m_vipLevelLabel;

    /// <summary>Says what the option is, in layouts without its name.</summary>
    [FromLayout] private readonly TooltipArea? m_tooltip;

    private PlayerCustomizationOptionTemplate? m_optionTemplate;

    /// <summary>As of the last refresh.</summary>
    public bool IsUnlocked { get; private set; }

    /// <summary>0 if no option is shown.</summary>
    public int OptionTID => m_optionTemplate?.TID ?? tid.NULL;

    protected PlayerCustomizationOptionTemplate? OptionTemplate => m_optionTemplate;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        m_nameAnchor?.IsActive = uiMarker != PlayerCustomizationOptionInspectorUI.INV_ITEM_UI_MARKER;
        m_optionTemplate = (displayInfo as MORVDisplayInfo)?.OriginalObject as PlayerCustomizationOptionTemplate;
        Refresh();
    }

    public virtual void Initialize(PlayerCustomizationOptionTemplate? option, Action<EntryVisual>? overrideClickAction)
    {
        base.Initialize(null, null, overrideClickAction);
        m_nameAnchor?.IsActive = true;
        m_optionTemplate = option;
        Refresh();
    }

    public virtual void Refresh()
    {
        if (m_optionTemplate is not { } option)
            return;

        m_appearanceVisualPanel?.Initialize(option.Appearance);
        m_tooltip?.Describe(option.Appearance?.Name, option.Appearance?.Desc);
        SetAlertState(PlayerDataManager.Instance.IsPlayerCustomizationOptionUnseen(option));
        IsUnlocked = option.IsUnlocked(Session);
        m_lockAnchor?.IsActive = !IsUnlocked;

        // The badge says who can get the option, so it stays even if the player has got it in another way.
        m_vipLevelLabel.SetMadlibArgs("AMT", option.m_vipLevel);
        m_vipBadgeAnchor?.IsActive = Session.UserSaveData.VipProgression.Level < option.m_vipLevel;
    }

    public void SetAlertState(bool isNew) => m_alertAnchor?.IsActive = isNew;

    public override void OnEntryClicked()
    {
        SetAlertState(false);
        base.OnEntryClicked();
    }

    public override void DefaultClickAction() => PlayerCustomizationOptionInspectorUI.OpenUI(m_optionTemplate);
}

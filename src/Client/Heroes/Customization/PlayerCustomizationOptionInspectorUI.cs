namespace MORV.Client;

/// <summary>Shows one customization option in a larger size, and what it is for.</summary>
public class PlayerCustomizationOptionInspectorUI : Component
{
    public const string INV_ITEM_UI_MARKER = "PlayerCustomizationOptionInspector";

    [FromLayout] private readonly AppearanceVisualPanel? m_appearancePanel;
    [FromLayout] private readonly Label? m_optionTypeLabel;
    [FromLayout] private readonly SceneObject m_entryAnchor = null!;

    private PlayerCustomizationOptionTemplate? m_optionTemplate;
    private PlayerCustomizationOptionEntryVisual? m_entry;

    public static PlayerCustomizationOptionInspectorUI? OpenUI(PlayerCustomizationOptionTemplate? option)
    {
        var screen = option is null ? null : UIManager.OpenTracked<PlayerCustomizationOptionInspectorUI>(
            MORVUISettings.Instance.PlayerCustomizationOptionInspectorUITID);
        screen?.Initialize(option!);
        return screen;
    }

    public void Initialize(PlayerCustomizationOptionTemplate option)
    {
        m_optionTemplate = option;
        Refresh();
    }

    public void Refresh()
    {
        if (m_optionTemplate is not { } option)
            return;
        m_appearancePanel?.Initialize(option.Appearance);
        if (option.m_type is not null)
            m_optionTypeLabel.SetText(Session.PlayerCustomizationSettings.GetInspectorLabelForType(option.m_type));
        RecreateEntry();
    }

    public void RecreateEntry()
    {
        DestroyEntry();
        CreateEntry();
    }

    [FromLayout]
    public void OnCloseClicked() => UIManager.CloseUI(this);

    /// <summary>Creates the entry. A click on it does nothing, because it would only open the same screen again.</summary>
    public virtual void CreateEntry()
    {
        m_entry = GameObjectPool.GetFromPool<PlayerCustomizationOptionEntryVisual>(
            m_optionTemplate?.Appearance?.ScaledEntryVisualTID ?? tid.NULL, m_entryAnchor);
        if (m_entry is null)
            return;
        m_entry.ObjectTransform.FullReset(resetAnchor: true);
        m_entry.Initialize(m_optionTemplate!.CreateDisplayInfo(1, BalanceDisplayType.Off), INV_ITEM_UI_MARKER, _ => { });
        m_entry.Owner.IsActive = true;
    }

    protected override void OnDeactivated() => DestroyEntry();

    private void DestroyEntry()
    {
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }
}

internal sealed class CustomizationOptionOnScreen(PlayerCustomizationOptionTemplate rule)
    : OnScreen<PlayerCustomizationOptionTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => PlayerCustomizationOptionInspectorUI.OpenUI(Rule);
}

namespace MORV.Client;

/// <summary>Explains what a descriptor stands for. For player XP and VIP XP it also shows the player's level.</summary>
public class DescriptorInspectorUI : Component
{
    [FromLayout] private readonly Label m_nameText = null!, m_descriptionText = null!;
    [FromLayout] private readonly Image m_iconAnchor = null!;
    [FromLayout] private readonly Label m_playerXPAnchor = null!, m_vipXPAnchor = null!;
    [FromLayout] private readonly ButtonObjects m_findButtonObjects = null!;

    protected DescriptorTemplate? Descriptor { get; private set; }

    public static DescriptorInspectorUI? OpenUI(DescriptorTemplate? template, int uiTID)
    {
        var screen = template is null ? null : UIManager.OpenTracked<DescriptorInspectorUI>(uiTID);
        screen?.Initialize(template!);
        return screen;
    }

    public virtual void Initialize(DescriptorTemplate template)
    {
        Descriptor = template;
        Refresh();
    }

    public virtual void Refresh()
    {
        var settings = MORVUISettings.Instance;
        var player = Session.UserSaveData;
        m_nameText.SetText(Descriptor?.DisplayName);
        m_descriptionText.SetText(Descriptor?.Description);
        SpriteHelpers.UpdateSprite(m_iconAnchor, Descriptor?.UISpriteTID ?? tid.NULL);
        m_playerXPAnchor.Owner.IsActive = Descriptor?.TID == settings.PlayerXPDescriptorTID;
        m_playerXPAnchor.SetMadlibArgs("AMT", player.PlayerProgression.LevelDisplay);
        m_vipXPAnchor.Owner.IsActive = Descriptor?.TID == settings.VipXPDescriptorTID;
        m_vipXPAnchor.SetMadlibArgs("AMT", player.VipProgression.Level);
        RefreshFindButton();
    }

    public void RefreshFindButton()
    {
        m_findButtonObjects.Owner.IsActive =
            !string.IsNullOrEmpty(Descriptor?.ProductID) && FindAnyItemUI.MayBeOffered && !ITutorialService.IsTeaching;
        m_findButtonObjects.SetInteractable(FindSettings.Instance.HasDisplayableLocations(Descriptor?.TID ?? tid.NULL));
    }

    public void OnFindButtonClicked()
    {
        FindAnyItemUI.OpenUI(Descriptor);
        OnCloseClicked();
    }

    [FromLayout]
    public void OnCloseClicked() => UIManager.CloseUI(this);

    protected override void OnCreated() => m_findButtonObjects.Initialize(interactable: OnFindButtonClicked);
}

public static class DescriptorTemplate_Extension
{
    public static DescriptorInspectorUI? OpenInspector(this DescriptorTemplate descriptor) =>
        DescriptorInspectorUI.OpenUI(descriptor, MORVUISettings.Instance.DescriptorInspectorUITID);

    /// <summary>The theme's colour for a rarity; null for none.</summary>
    public static Color? RarityColor(this DescriptorTemplate? rarity) => rarity is null ? null : Theme.Color($"rarity.{rarity.name}");
}

internal sealed class DescriptorOnScreen(DescriptorTemplate rule) : OnScreen<DescriptorTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => Rule.OpenInspector();
}

namespace MORV.Client;

/// <summary>Shows an appearance in 2D: name, description, icon and, for a loot box, its stars. Each part is optional.</summary>
public class AppearanceVisualPanel : Component
{
    private const int NO_STARS = -1;

    [FromLayout] protected readonly Label? m_nameText, m_descriptionText;
    [FromLayout] protected readonly Image? m_icon;
    [FromLayout] private readonly Label? m_starsAmountText, m_starsMinMaxAmountText;
    [FromLayout] private readonly SceneObject? m_starsAnchor;

    private LocalizationText? m_descriptionCaption;
    private MadlibBlock? m_descriptionBlock;
    private int? m_spriteTID;

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    public virtual void Initialize(AppearanceComponent? appearance, MadlibBlock? descriptionBlock = null)
    {
        Show(appearance?.Name, GetDescription(appearance), descriptionBlock, GetSpriteTID(appearance));
        CheckStars(appearance);
    }

    public virtual void Initialize(MORVDisplayInfo? displayInfo, MadlibBlock? descriptionBlock = null)
    {
        Show(displayInfo?.Name, displayInfo?.Description, descriptionBlock, displayInfo?.SpriteTID ?? tid.NULL);
        CheckStars((displayInfo as AppearanceDisplayInfo)?.Appearance);
    }

    public void CheckStars(AppearanceComponent? appearance)
    {
        var (min, max) = appearance is LootBoxAppearance box ? (box.m_minStars, box.m_maxStars) : (NO_STARS, NO_STARS);
        m_starsAnchor?.IsActive = min != max || min != NO_STARS;
        m_starsAmountText?.Owner.IsActive = min == max;
        m_starsMinMaxAmountText?.Owner.IsActive = min != max;
        m_starsAmountText.SetText(new("UI_STARS_AMOUNT"), MadlibBlock.With("AMT", min));
        m_starsMinMaxAmountText.SetText(new("UI_STARS_RANGE"), MadlibBlock.With("MIN", min).AddArg("MAX", max));
    }

    [PublicAPI]
    public void ApplyArgToDescription<T>(string arg, T value) where T : notnull =>
        m_descriptionText.SetText(m_descriptionCaption, (m_descriptionBlock ??= new()).AddArg(arg, value));

    /// <summary>Returns which of the appearance's pictures is used as the icon.</summary>
    protected virtual int GetSpriteTID(AppearanceComponent? appearance) => appearance?.SpriteTID ?? tid.NULL;

    protected virtual LocalizationText? GetDescription(AppearanceComponent? appearance) => appearance?.Desc;

    /// <summary>Restores the icon, which is released while the panel is hidden.</summary>
    protected override void OnActivated() => ShowIcon();

    protected override void OnDeactivated() => m_icon?.Sprite = null;

    private void Show(LocalizationText? name, LocalizationText? description, MadlibBlock? descriptionBlock, int spriteTID)
    {
        m_descriptionCaption = description;
        m_descriptionBlock = descriptionBlock;
        m_spriteTID = spriteTID;
        m_nameText.SetText(name);
        m_descriptionText.SetText(description, descriptionBlock);
        ShowIcon();
    }

    private void ShowIcon()
    {
        if (m_spriteTID is not { } spriteTID)
            return;

        // The image is disabled if it has no picture, because it would be a white box.
        m_icon?.Sprite = null;
        m_icon?.ApplySprite(spriteTID);
        m_icon?.Enabled = m_icon.Sprite is not null;
    }
}

namespace MORV.Client;

/// <summary>Shows an appearance flat: name, description, icon and, for a loot box, its stars. Each part may be left out.</summary>
public class AppearanceVisualPanel : Component
{
    private const int NO_STARS = -1;

    protected readonly Label? m_nameText, m_descriptionText;
    protected readonly Image? m_icon;
    private readonly Label? m_starsAmountText, m_starsMinMaxAmountText;
    private readonly SceneObject? m_starsAnchor;

    private LocalizationText? m_descriptionCaption;
    private MadlibBlock? m_descriptionBlock;
    private int? m_spriteTID;

    public SceneObject ObjectTransform => Owner;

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

    public void ApplyArgToDescription<T>(string arg, T value) where T : notnull =>
        m_descriptionText.SetText(m_descriptionCaption, (m_descriptionBlock ??= new()).AddArg(arg, value));

    /// <summary>Which of its pictures is the icon.</summary>
    protected virtual int GetSpriteTID(AppearanceComponent? appearance) => appearance?.SpriteTID ?? tid.NULL;

    protected virtual LocalizationText? GetDescription(AppearanceComponent? appearance) => appearance?.Desc;

    /// <summary>A hidden panel holds no picture; shown again, it has the one that it had.</summary>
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

        // An image without a picture would be a white box.
        m_icon?.Sprite = null;
        m_icon?.ApplySprite(spriteTID);
        m_icon?.Enabled = m_icon.Sprite is not null;
    }
}

namespace MORV.Client;

/// <summary>One rune with its rule in words.</summary>
public sealed class RuneSetInfoEntry : Component
{
    private readonly Label m_nameText = null!, m_descriptionText = null!;
    private readonly Label? m_difficultyText;
    private readonly Image m_icon = null!;

    public SceneObject ObjectTransform => Owner;

    public void Initialize(int runeTID)
    {
        if (Session.Loader.LoadAsset<RuneTemplate>(runeTID)?.Appearance is not { } appearance)
            return;
        m_nameText.SetText(appearance.Name);
        m_descriptionText.SetText(appearance.Desc);
        m_difficultyText?.Owner.IsActive = false;
        m_icon.ApplySprite(appearance.SpriteTID);
    }
}

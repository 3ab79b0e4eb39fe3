namespace MORV.Client;

/// <summary>The icon and name of a descriptor. A click explains it.</summary>
public sealed class DescriptorVisual : Component, IPointerClick
{
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!;

    private LocalizationText? m_title, m_description;

    /// <param name="descriptorTID">0 hides it.</param>
    public void Initialize(int descriptorTID)
    {
        var descriptor = GameManager.Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID);
        Initialize(descriptor?.UISpriteTID ?? 0, descriptor?.DisplayName, descriptor?.Description);
    }

    /// <summary>For what is no descriptor, such as a skill or a hero. Without a name it is hidden.</summary>
    public void Initialize(int spriteTID, LocalizationText? name, LocalizationText? description = null)
    {
        (m_title, m_description) = (name, description);
        Owner.IsActive = name is not null;
        m_icon.ApplySprite(spriteTID);
        m_name.SetText(name);
    }

    public void OnPointerClick(PointerEvent e) => Tooltip.Show(Owner, m_title, m_description);
}

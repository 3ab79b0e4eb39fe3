namespace MORV.Client;

/// <summary>The icon and name of a descriptor. A click explains it.</summary>
public sealed class DescriptorVisual : Component, IPointerClick
{
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!;

    private DescriptorTemplate? m_descriptor;

    /// <param name="descriptorTID">0 hides it.</param>
    public void Initialize(int descriptorTID)
    {
        m_descriptor = GameManager.Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID);
        Owner.IsActive = m_descriptor is not null;
        m_icon.ApplySprite(m_descriptor?.UISpriteTID ?? 0);
        m_name.SetText(m_descriptor?.DisplayName);
    }

    public void OnPointerClick(PointerEvent e) => Tooltip.Show(Owner, m_descriptor?.DisplayName, m_descriptor?.Description);
}

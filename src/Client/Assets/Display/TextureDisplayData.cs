/// <summary>Refers to a picture for a material or a raw image.</summary>
[CreateETLObjectType("texturedisplaydata")]
public sealed class TextureDisplayData : TemplateObject
{
    [TemplateIDField] private readonly int m_texture;

    [PublicAPI] public Texture? Texture => AssetFactory.Instance.LoadAsset<Texture>(m_texture);
}

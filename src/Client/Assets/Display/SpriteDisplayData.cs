/// <summary>Refers to a picture, so that a data sheet can replace it. If that isn't needed, ids refer to the picture directly.</summary>
[PublicAPI]
[CreateETLObjectType("spritedisplaydata")]
public class SpriteDisplayData : TemplateObject
{
    [TemplateIDField] private readonly int m_uiSprite;

    public virtual Sprite? UISprite => AssetFactory.Instance.LoadAsset<Sprite>(m_uiSprite);

    /// <summary>Shows the picture, and activates the image.</summary>
    public virtual void Apply(Image? image) => Apply(image, UISprite);

    public virtual void Apply(WorldSprite? target) => target?.Sprite = UISprite;

    /// <param name="values">A material, or the values of a single renderer.</param>
    public virtual void Apply(MaterialValues? values, string propertyName)
    {
        if (UISprite is { } sprite)
            values?.SetTexture(propertyName, sprite.Texture);
    }

    internal static void Apply(Image? image, Sprite? sprite)
    {
        image?.Owner.IsActive = true;
        image?.Sprite = sprite;
    }
}

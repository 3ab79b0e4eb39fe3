/// <summary>Names a picture, so that a data sheet can change it. Where none needs to, an id names the picture itself.</summary>
[CreateETLObjectType("spritedisplaydata")]
public class SpriteDisplayData : TemplateObject
{
    [TemplateIDField] private readonly int m_uiSprite;

    public virtual Sprite? UISprite => AssetFactory.Instance.LoadAsset<Sprite>(m_uiSprite);

    /// <summary>Switches the image on.</summary>
    public virtual void Apply(Image? image) => Apply(image, UISprite);

    public virtual void Apply(Plate? plate) => plate?.Sprite = UISprite;

    /// <param name="values">A material, or the values of one renderer.</param>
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

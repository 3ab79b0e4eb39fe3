namespace MORV.Client;

/// <summary>Puts the player's token together for an off-screen rig. It only stands there.</summary>
public sealed class TokenVisualHolder(TokenLook look, IntVector2 textureSize) : IVisualHolder
{
    private IntVector2 m_textureSize = textureSize;
    private BoardTokenAppearanceVisual? m_tokenBase;
    private int m_baseOriginalLayer;

    public AppearanceVisual? CreateVisual(AppearanceVisualOffscreenRenderer parent, CullMask cullMask, SceneObject anchor)
    {
        m_tokenBase = GameObjectPool.GetFromPool<BoardTokenAppearanceVisual>(look.TokenTID, anchor);
        if (m_tokenBase is null)
            return null;
        m_baseOriginalLayer = m_tokenBase.Owner.Layer;
        m_tokenBase.Owner.ResetPlacement();
        m_tokenBase.Initialize(parent);
        m_tokenBase.Init();
        m_tokenBase.AttachModel(look.ModelTID);
        m_tokenBase.AttachCustomTokenEffect(look.EffectTID);
        m_tokenBase.Owner.SetLayerBelow(AppearanceVisualOffscreenRenderer.LayerOf(cullMask));
        return m_tokenBase;
    }

    /// <summary>Its parts go back to the pools that the board takes them from, so they must be the table's again.</summary>
    public void DestroyVisual()
    {
        (var token, m_tokenBase) = (m_tokenBase, null);
        if (!token.Alive())
            return;
        token.Owner.SetLayerBelow(m_baseOriginalLayer);
        token.Owner.All<Light>(inactiveToo: true).ForEach(light => light.Mask = Layers.World);
        token.Deinit();
    }

    public void SetTrigger(string trigger)
    {
    }

    public void SetTrigger(SerializedAnimationTrigger trigger)
    {
    }

    public void SetInteger(string integerName, int value)
    {
    }

    public IntVector2 GetTextureSize() => m_textureSize;

    public void UpdateTextureSize(int width, int height) => m_textureSize = new(width, height);
}

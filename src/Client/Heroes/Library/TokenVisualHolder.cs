namespace MORV.Client;

/// <summary>Creates a token from the ids of its parts, for an off-screen rig. It doesn't react to any animation triggers.</summary>
public sealed class TokenVisualHolder(IntVector2 textureSize) : IVisualHolder
{
    private readonly IntVector2 m_textureSize = textureSize;

    private AppearanceVisualOffscreenRenderer? m_parent;
    private CullMask m_cullMask = CullMask.NONE;
    private SceneObject? m_anchor;
    private BoardTokenAppearanceVisual? m_tokenBase;
    private int m_baseOriginalLayer;

    public int BaseOptionTID { get; set; }

    public int ModelPoseID { get; set; }

    /// <summary>A hero or a figure; 0 for an empty base.</summary>
    public int ModelOptionTID { get; set; }

    public int ModelEffectTID { get; set; }

    public AppearanceVisual? CreateVisual(AppearanceVisualOffscreenRenderer parent, CullMask cullMask, SceneObject anchor)
    {
        m_parent = parent;
        m_cullMask = cullMask;
        m_anchor = anchor;
        var look = AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(BaseOptionTID)?.Appearance;
        m_tokenBase = GameObjectPool.GetFromPool<BoardTokenAppearanceVisual>(look?.VisualTID ?? tid.NULL, anchor);
        if (m_tokenBase is null)
            return null;

        m_baseOriginalLayer = m_tokenBase.Owner.Layer;
        m_tokenBase.Owner.ResetPlacement();
        m_tokenBase.Initialize(parent);
        m_tokenBase.Dress(new(look!.VisualTID, ModelPoseID, ModelOptionTID, ModelEffectTID));
        m_tokenBase.DisplayCombatant?.SetTokenPreiew(true);
        m_tokenBase.SkipSpawnAnimation();
        m_tokenBase.Owner.SetLayerBelow(AppearanceVisualOffscreenRenderer.LayerOf(cullMask));
        return m_tokenBase;
    }

    /// <summary>Creates the token again with the current ids.</summary>
    [PublicAPI]
    public void RecreateVisual()
    {
        DestroyVisual();
        if (m_parent.Alive() && m_anchor.Alive())
            m_parent.Visual = CreateVisual(m_parent, m_cullMask, m_anchor);
    }

    /// <summary>The parts return to the pools from which the board also takes them, so their layers and lights are reset first.</summary>
    public void DestroyVisual()
    {
        var token = m_tokenBase;
        m_tokenBase = null;
        if (!token.Alive())
            return;
        token.DisplayCombatant?.SetTokenPreiew(false);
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

    public void UpdateTextureSize(int width, int height)
    {
    }
}

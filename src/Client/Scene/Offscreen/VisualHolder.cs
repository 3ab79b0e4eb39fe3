namespace MORV.Client;

/// <summary>Provides a rig with a copy of one visual. It can only be used once.</summary>
public sealed class VisualHolder(int visualTID, int width, int height) : IVisualHolder
{
    private int m_visualTID = visualTID;
    private IntVector2 m_textureSize = new(width, height);
    private AppearanceVisual? m_visual;
    private int m_originalLayer;

    public AppearanceVisual? CreateVisual(AppearanceVisualOffscreenRenderer parent, CullMask cullMask, SceneObject anchor)
    {
        if (AssetCacher.Instance.CacheAsset<AppearanceVisual>(m_visualTID) is not { } source)
            return null;

        // A plain copy that no pool would take back, because it's never shown on the table.
        m_visual = source.Owner.Copy(anchor).Get<AppearanceVisual>()!;
        m_visual.Initialize(parent);
        m_visual.ShowRenderers(true);
        m_visual.Owner.IsActive = true;
        m_originalLayer = m_visual.Owner.Layer;
        m_visual.Owner.SetLayerBelow(AppearanceVisualOffscreenRenderer.LayerOf(cullMask));
        m_visual.Owner.ResetPlacement();
        return m_visual;
    }

    public void DestroyVisual()
    {
        if (m_visual.Alive())
        {
            m_visual.Deinit();
            m_visual.Owner.SetLayerBelow(m_originalLayer);

            // Otherwise a player who leafs through all heroes would keep them all in memory.
            if (AssetCacher.HasInstance)
                AssetCacher.Instance.ReduceCachedItemTTL(m_visualTID, 1);
            m_visual.Owner.Destroy();
        }

        m_visualTID = tid.NULL;
        m_visual = null;
        m_originalLayer = 0;
    }

    public void SetTrigger(string trigger) => m_visual?.AnimatorWrapper?.SetTrigger(trigger);

    public void SetTrigger(SerializedAnimationTrigger trigger) => m_visual?.AnimatorWrapper?.SetAnimationTrigger(trigger);

    public void SetInteger(string integerName, int value) => m_visual?.SetInteger(integerName, value);

    public IntVector2 GetTextureSize() => m_textureSize;

    public void UpdateTextureSize(int width, int height) => m_textureSize = new(width, height);

    public void EnableAnimator(bool enable) => m_visual?.EnableAnimator(enable);
}

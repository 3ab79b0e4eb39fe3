namespace MORV.Client;

/// <summary>
/// Changes how a single visual is drawn. It writes into each renderer's own values, which override those of its materials. The materials
/// stay shared, and there are no copies to free.
/// </summary>
public abstract class MaterialStateHelper
{
    private readonly List<MaterialInfo> m_objectMaterials = [];

    protected AppearanceVisual? m_appearanceVisual;

    private bool m_usingCreatedMaterials;

    /// <summary>The renderers that it changes.</summary>
    protected IReadOnlyList<MaterialInfo> ObjectMaterials => m_objectMaterials;

    /// <summary>Whether its effect is on.</summary>
    public abstract bool ShouldUseCreatedMaterial();

    public virtual void Init(AppearanceVisual appearanceVisual) => m_appearanceVisual = appearanceVisual;

    public virtual void Deinit()
    {
        DestroyCreatedMaterials();
        m_appearanceVisual = null;
    }

    /// <summary>Adds renderers that it doesn't know yet, because the visual may have been given more.</summary>
    public void CreateMaterials()
    {
        foreach (var renderer in m_appearanceVisual?.Renderers ?? [])
        {
            if (!renderer.Alive() || m_objectMaterials.Exists(info => info.OriginalRenderer == renderer))
                continue;
            m_objectMaterials.Add(new(renderer));
            OnMaterialCreation(renderer.Values);
        }
    }

    /// <summary>Must be called before an effect writes its values.</summary>
    public void VerifyCreatedMaterialsAvailable()
    {
        CreateMaterials();
        m_usingCreatedMaterials = true;
    }

    /// <summary>Must be called when an effect has been switched off.</summary>
    public void CheckForRestore()
    {
        if (!m_usingCreatedMaterials || ShouldUseCreatedMaterial())
            return;
        m_usingCreatedMaterials = false;
        m_objectMaterials.ForEach(info => Restore(info.Values));
    }

    /// <summary>Restores the original look of all renderers, even if an effect is on.</summary>
    public void DestroyCreatedMaterials()
    {
        m_objectMaterials.ForEach(info => Restore(info.Values));
        m_objectMaterials.Clear();
    }

    /// <summary>Called once for each renderer that is added.</summary>
    protected virtual void OnMaterialCreation(MaterialValues values)
    {
    }

    /// <summary>Undoes what the effect has written.</summary>
    protected abstract void Restore(MaterialValues values);

    protected sealed record MaterialInfo(Renderer OriginalRenderer)
    {
        public MaterialValues Values => OriginalRenderer.Values;
    }
}

namespace MORV.Client;

/// <summary>
/// Changes how one visual is drawn, and no other. It writes into each renderer's own values, which lie over those of its
/// materials: so these stay shared, and there are no copies to free.
/// </summary>
public abstract class MaterialStateHelper
{
    private readonly List<MaterialInfo> m_objectMaterials = [];

    protected AppearanceVisual? m_appearanceVisual;

    private bool m_usingCreatedMaterials;

    /// <summary>The renderers that it has taken on.</summary>
    protected IReadOnlyList<MaterialInfo> ObjectMaterials => m_objectMaterials;

    /// <summary>Its effect is on.</summary>
    public abstract bool ShouldUseCreatedMaterial();

    public virtual void Init(AppearanceVisual appearanceVisual) => m_appearanceVisual = appearanceVisual;

    public virtual void Deinit()
    {
        DestroyCreatedMaterials();
        m_appearanceVisual = null;
    }

    /// <summary>Takes on the renderers that it doesn't know yet: a visual may have been given more.</summary>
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

    /// <summary>An effect calls it before it writes its values.</summary>
    public void VerifyCreatedMaterialsAvailable()
    {
        CreateMaterials();
        m_usingCreatedMaterials = true;
    }

    /// <summary>An effect calls it when it has gone off.</summary>
    public void CheckForRestore()
    {
        if (!m_usingCreatedMaterials || ShouldUseCreatedMaterial())
            return;
        m_usingCreatedMaterials = false;
        m_objectMaterials.ForEach(info => Restore(info.Values));
    }

    /// <summary>Whatever is on, the renderers look as their materials say again.</summary>
    public void DestroyCreatedMaterials()
    {
        m_objectMaterials.ForEach(info => Restore(info.Values));
        m_objectMaterials.Clear();
    }

    /// <summary>Once for each renderer that is taken on.</summary>
    protected virtual void OnMaterialCreation(MaterialValues values)
    {
    }

    /// <summary>Takes back what the effect has written.</summary>
    protected abstract void Restore(MaterialValues values);

    protected sealed record MaterialInfo(Renderer OriginalRenderer)
    {
        public MaterialValues Values => OriginalRenderer.Values;
    }
}

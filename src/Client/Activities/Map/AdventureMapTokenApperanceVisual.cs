using static MORV.Client.SceneMaterials;
using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

/// <summary>One place on the map: a small diorama if it's unlocked, otherwise a few sheets of grey paper.</summary>
public sealed class AdventureMapTokenApperanceVisual : HasRenderersAppearanceVisual
{
    private const string ANIM_REVEAL = "tReveal";
    private const float STEP = 0.42f, UNFOLD_SECONDS = 0.8f;

    [FromLayout] private readonly Diorama m_place = null!;

    /// <summary>The golden beads that lead to the next place. Grey ones are always visible below them.</summary>
    [FromLayout] private readonly SceneObject m_pathRoot = null!;

    private readonly GrayscaleMaterialStateHelper m_grayscaleMaterialHelper = new();

    private EffectHelper? m_highlightFX;
    private SceneObject? m_folded, m_greyPath;

    public MapNode? MapNode { get; private set; }

    /// <summary>The node before this one, or null.</summary>
    public MapNode? PredecessorNode { get; private set; }

    /// <summary>The place's tag.</summary>
    public AdventureMapNodeUI? NodeUI { get; private set; }

    public bool IsUnfolded => m_place.Owner.IsActive;

    /// <summary>The tag's position relative to the token: at the front edge of a diorama, or on top of the paper.</summary>
    public Vector3 TagOffset => IsUnfolded ? new(0, 0.3f, -1.45f) : new(0, 0.2f, 0);

    private MapMode Mode => NodeUI?.MapMode ?? MapMode.Campaign;

    public void Initialize(MapNode node, MapNode? predecessor, BaseCamera camera, MapMode mode, int nodeIndex)
    {
        MapNode = node;
        PredecessorNode = predecessor;
        m_folded ??= Fold();
        m_grayscaleMaterialHelper.Init(this);
        OpenNodeUI(camera, mode, nodeIndex);
        ShowState();
        CheckForHighlight();
    }

    public override void Deinit()
    {
        ClearHighlightFX();
        MapNode = null;
        PredecessorNode = null;
        NodeUI?.OnUnlocked -= OnUnlocked;
        m_grayscaleMaterialHelper.Deinit();
        GameObjectPool.ReleaseToPool(NodeUI);
        NodeUI = null;
        base.Deinit();
    }

    public void UpdateMode(MapMode mode)
    {
        NodeUI?.UpdateMode(MapNode?.GetLevelInfo((int)mode), PredecessorNode?.GetLevelInfo((int)mode), mode);
        ShowState();
    }

    /// <summary>Shows either the folded grey paper or the diorama.</summary>
    public void SetGreyscale(bool isGrey)
    {
        m_folded!.IsActive = isGrey;
        m_place.Owner.IsActive = !isGrey;
        m_grayscaleMaterialHelper.SetGrayscale(isGrey);
        NodeUI?.Reattach(this);
    }

    /// <summary>Lays the beads that lead to the next place.</summary>
    public void LayPath(Vector3 to)
    {
        if (m_greyPath is not null)
            return;
        m_greyPath = LayBeads(Owner, to - Owner.Position, Paint("ash").Mix(Paint("slate"), 0.5f));
        LayBeads(m_pathRoot, to - Owner.Position + new Vector3(0, 0.01f, 0), Theme.Color("gold"));
    }

    public void InitPath()
    {
        if (NodeUI is not null)
            m_pathRoot.IsActive = NodeUI.ShowPath;
    }

    public void RevealPath()
    {
        m_pathRoot.IsActive = true;
        m_pathRoot.Get<Animator>()!.SetTrigger(ANIM_REVEAL);
    }

    /// <summary>Highlights the current journey's place. If there is none, highlights all unlocked places without a star.</summary>
    public void CheckForHighlight()
    {
        var journey = Session.BoardSaveData.CurrentJourneyBoard;
        if (MapNode is null || NodeUI is null)
            ClearHighlightFX();
        else if (!NodeUI.isCampaign && journey != tid.NULL)
            ShowHighlightFX(NodeUI.BoardTID == journey);
        else
            ShowHighlightFX(NodeUI is { IsLocked: false, IsEverCompleted: false });
    }

    public void ShowHighlightFX(bool isFocused)
    {
        if (!isFocused)
            ClearHighlightFX();
        else
            m_highlightFX ??= EffectHelper.CreateEffect(Session.AdventureMapSettings.HighlightNodeVFXTID, Owner);
    }

    public void ClearHighlightFX()
    {
        GameObjectPool.ReleaseToPool(m_highlightFX);
        m_highlightFX = null;
    }

    public void OpenInspector()
    {
        AudioManager.PlaySound("select");
        if (MapNode is not null)
            MapNodeInspectorUI.OpenUI(MapNode, PredecessorNode, Mode);
    }

    private void OpenNodeUI(BaseCamera camera, MapMode mode, int nodeIndex)
    {
        var sheet = UICanvas.GetUICanvas("World")?.Owner;
        NodeUI = GameObjectPool.GetFromPool<AdventureMapNodeUI>(MORVUISettings.Instance.AdventureMapNodeUITID, sheet);
        if (NodeUI is null)
            return;
        NodeUI.Owner.IsActive = true;
        NodeUI.Initialize(this, TagOffset, camera, MapNode?.GetLevelInfo((int)mode), PredecessorNode?.GetLevelInfo((int)mode), mode, nodeIndex);
        NodeUI.OnUnlocked += OnUnlocked;
    }

    private void ShowState()
    {
        SetGreyscale(NodeUI is { IsLocked: true });
        InitPath();
    }

    /// <summary>Unfolds the place. Its colours appear at the end.</summary>
    private void OnUnlocked()
    {
        SetGreyscale(false);
        ShowHighlightFX(true);
        StartRoutine(Unfold());
    }

    private IEnumerator Unfold()
    {
        m_grayscaleMaterialHelper.SetGrayscale(true);
        yield return Smooth.Over(UNFOLD_SECONDS, t =>
        {
            var wide = Smooth.Step(0.7f, 1, 2 * t);
            m_place.Owner.LocalScale = new(wide, Smooth.Step(0.05f, 1, t) + 0.25f * MathF.Sin(t * t * MathF.PI), wide);
        });
        m_grayscaleMaterialHelper.SetGrayscale(false);
    }

    private static SceneObject LayBeads(SceneObject on, Vector3 way, Color paint)
    {
        var beads = new MeshBuilder();
        var count = (int)(way.Length() / STEP);
        for (var i = 0; i < count; i++)
        {
            var part = (i + 0.5f) / count;
            beads.At(way * part - new Vector3(0, 0, MathF.Sin(part * MathF.PI) * 0.35f)).Cylinder(0.06f, 0.1f, 0.08f, new(paint), around: 12);
        }

        return on.AddModel("Path", beads.ToMesh(), Glowing(0.12f)).Owner;
    }

    private SceneObject Fold()
    {
        var paper = new MeshBuilder();
        var grey = Paint("ash").Mix(Paint("slate"), 0.55f);
        var turn = Landscape.Hash((int)Owner.Position.X, (int)Owner.Position.Z) % 21 - 12;
        for (var i = 0; i < 3; i++)
        {
            paper.At(new(i * 0.08f - 0.1f, 0.035f + i * 0.06f, i * 0.05f), turn + i * 3.5f)
                .Block(new(1.45f - i * 0.1f, 0.026f, 0.98f - i * 0.07f), 0.015f, new Skin(grey.Mix(Paint("ash"), i * 0.12f)));
        }

        paper.At(new(0.06f, 0.19f, 0.55f), turn + 7).Block(new(1.27f, 0.012f, 0.07f), 0.008f, new Skin(Paint("madder").Mix(grey, 0.4f)));
        return Owner.AddModel("Folded", paper.ToMesh(), Glowing(0)).Owner;
    }
}

namespace MORV.Client;

/// <summary>The table behind a screen that has one of its own: it is laid while the screen is open.</summary>
public sealed class ScreenBackdrop : Component
{
    /// <summary>The screen itself comes up meanwhile.</summary>
    private const float SECONDS_BEFORE = 0.3f;

    private const float FADE_SECONDS = 0.6f;

    private readonly int m_setTID;

    /// <summary>Lies over the table until all of it stands. Null: it is there as soon as the screen is.</summary>
    private readonly Image? m_setCover;

    /// <summary>Null while the screen is closed, or its table not begun.</summary>
    public SceneObject? Set { get; private set; }

    /// <summary>PERF: lays a screen's table for a moment. The first one of a launch takes long, and the screen wouldn't open in one frame with it.</summary>
    public static void WarmUp(int screenTID) =>
        AssetFactory.Instance.InstantiateAsset(AssetCacher.Instance.CacheAsset<SceneObject>(screenTID)?.Get<ScreenBackdrop>()?.m_setTID ?? tid.NULL)?.Destroy();

    protected override void OnActivated()
    {
        if (m_setCover is null)
            Set = AssetFactory.Instance.InstantiateAsset(m_setTID);
        else
            StartRoutine(CreatePieceByPiece(m_setCover));
    }

    protected override void OnDeactivated()
    {
        Set?.Destroy();
        Set = null;
    }

    /// <summary>PERF: the first table of a launch takes long to draw, so the player has the screen first, and no frame has all the work.</summary>
    private IEnumerator CreatePieceByPiece(Image cover)
    {
        cover.FadeTo(1, 0);
        yield return Wait.Seconds(SECONDS_BEFORE);

        var pieces = CreateInactive(out var set);
        Set = set;
        foreach (var piece in pieces)
        {
            yield return null;
            piece.IsActive = true;
        }

        // The last one is drawn before anybody sees it.
        yield return null;
        cover.FadeTo(0, FADE_SECONDS);
    }

    private List<SceneObject> CreateInactive(out SceneObject? set)
    {
        var bed = new SceneObject("Bed") { IsActive = false };
        set = AssetFactory.Instance.InstantiateAsset(m_setTID, bed);
        var pieces = set?.Children.ToList() ?? [];
        pieces.ForEach(piece => piece.IsActive = false);
        set?.SetParent(null);
        bed.Destroy();
        return pieces;
    }
}

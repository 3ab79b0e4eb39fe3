namespace MORV.Client;

/// <summary>The 3D table behind a screen that has one of its own. It exists while the screen is open.</summary>
public sealed class ScreenBackdrop : Component
{
    /// <summary>The delay before the table is created. The screen itself appears in the meantime.</summary>
    private const float SECONDS_BEFORE = 0.3f;

    private const float FADE_SECONDS = 0.6f;

    [FromLayout] private readonly int m_setTID;

    /// <summary>Covers the table until it is complete. If null, the table is created at once, together with the screen.</summary>
    [FromLayout] private readonly Image? m_setCover;

    /// <summary>The table. Null while the screen is closed, or if its table hasn't been created yet.</summary>
    public SceneObject? Set { get; private set; }

    /// <summary>PERF: creates and discards a screen's table, because the first one after launch takes too long for a single frame.</summary>
    public static void WarmUp(int screenTID) =>
        AssetFactory.Instance.InstantiateAsset(
            AssetCacher.Instance.CacheAsset<SceneObject>(screenTID)?.Get<ScreenBackdrop>()?.m_setTID ?? tid.NULL)?.Destroy();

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

    /// <summary>PERF: creates the table piece by piece, after the screen has appeared, because the first one takes long to draw.</summary>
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

        // Waits until the last piece has been drawn once, before the cover fades out.
        yield return null;
        cover.FadeTo(0, FADE_SECONDS);
    }

    private List<SceneObject> CreateInactive(out SceneObject? set)
    {
        var inactiveParent = new SceneObject("Bed") { IsActive = false };
        set = AssetFactory.Instance.InstantiateAsset(m_setTID, inactiveParent);
        var pieces = set?.Children.ToList() ?? [];
        pieces.ForEach(piece => piece.IsActive = false);
        set?.SetParent(null);
        inactiveParent.Destroy();
        return pieces;
    }
}

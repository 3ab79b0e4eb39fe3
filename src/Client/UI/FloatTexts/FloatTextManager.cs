namespace MORV.Client;

/// <summary>Lets numbers and words rise from figures and widgets. Those from one place take turns, so that each can be read.</summary>
public sealed class FloatTextManager : MonoSingleton<FloatTextManager>
{
    /// <summary>The head of a queue is open already, and has its anchor's turn.</summary>
    private readonly Dictionary<SceneObject, Queue<FloatTextInfo>> m_floatText = [];

    /// <summary>The battle that is on the table; null: there is none.</summary>
    internal static CombatInstance? Battle =>
        GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is CombatPhase phase ? phase.Combat : null;

    /// <summary>How much faster than usual they come and go: they follow a battle's speed only as far as they can still be read.</summary>
    public static float PlaySpeed(CombatPlaySpeed speed) => GameManager.ShuttingDown ? 1 : speed switch
    {
        CombatPlaySpeed.OneX => Session.GameSettings.m_floatTextOneXSpeed,
        CombatPlaySpeed.TwoX => Session.GameSettings.m_floatTextTwoXSpeed,
        CombatPlaySpeed.FourX => Session.GameSettings.m_floatTextFourXSpeed,
        _ => 1,
    };

    /// <summary>What an item sells for rises from its tile.</summary>
    public static void EmitSellFloatText(SceneObject emitter, int amount) =>
        FloatTextUI.OpenUI(MORVUISettings.Instance.m_statGainFloatText, emitter, MadlibBlock.With("AMT", amount));

    public static void UpdateParticleSystems(IEnumerable<Particles?> systems, CombatPlaySpeed speed) =>
        CombatHelpers.UpdateParticleSystems(systems, PlaySpeed(speed));

    /// <param name="floatTextUITID">A layout of <c>content/float-texts</c>.</param>
    /// <param name="ignoreSpawnRate">It neither waits for its turn nor takes one.</param>
    /// <returns>False: the id is 0.</returns>
    public bool CreateFloatText(
        BaseCamera? camera, int floatTextUITID, int iconTID, SceneObject? anchor, Vector2 offset, CombatPlaySpeed playSpeed,
        bool ignoreSpawnRate, MadlibBlock? block)
    {
        if (floatTextUITID == tid.NULL)
            return false;
        QueueFloatText(new(camera, floatTextUITID, iconTID, anchor, offset, playSpeed, ignoreSpawnRate, block));
        return true;
    }

    /// <summary>With the amount in the text's gap AMT.</summary>
    public bool CreateFloatText(
        BaseCamera? camera, int floatTextUITID, int iconTID, SceneObject? anchor, int amount, Vector2 offset, CombatPlaySpeed playSpeed,
        bool ignoreSpawnRate) =>
        CreateFloatText(camera, floatTextUITID, iconTID, anchor, offset, playSpeed, ignoreSpawnRate, MadlibBlock.With("AMT", amount));

    /// <summary>Over a fighter's head, at the speed of its battle.</summary>
    /// <returns>False also when the fighter has no figure.</returns>
    public bool CreateFloatText(
        CombatantInstance? fighter, int floatTextUITID, int iconTID = tid.NULL, Vector2 offset = default, bool ignoreSpawnRate = false,
        MadlibBlock? block = null) =>
        fighter.Figure() is { } figure && CreateFloatText(
            figure.BattleCamera, floatTextUITID, iconTID, figure.GetDamageTextAnchorNode(), offset,
            fighter!.Combat?.CombatSpeed ?? CombatPlaySpeed.OneX, ignoreSpawnRate, block);

    /// <summary>Over a fighter's head, with the amount in the text's gap AMT.</summary>
    public bool CreateAmtFloatText(
        CombatantInstance? fighter, int amount, int floatTextUITID, int iconTID = tid.NULL, Vector2 offset = default,
        bool ignoreSpawnRate = false) =>
        CreateFloatText(fighter, floatTextUITID, iconTID, offset, ignoreSpawnRate, MadlibBlock.With("AMT", amount));

    public void QueueFloatText(FloatTextInfo? info)
    {
        if (info?.AnchorNode.OrNone() is not { } anchor)
            return;

        if (info.IgnoreSpawnRate)
            FloatTextUI.OpenUI(info);
        else if (m_floatText.TryAdd(anchor, new([info])))
            OpenNext(anchor);
        else
            m_floatText[anchor].Enqueue(info);
    }

    /// <summary>The text that had the anchor's turn hands it on.</summary>
    public void OnSpawnIntervalComplete(SceneObject? anchor)
    {
        if (anchor is null || !m_floatText.TryGetValue(anchor, out var queue))
            return;
        queue.Dequeue();
        OpenNext(anchor);
    }

    /// <summary>One that can't be opened is skipped, and none rises from what has left the table.</summary>
    private void OpenNext(SceneObject anchor)
    {
        var queue = m_floatText[anchor];
        while (anchor.IsActiveInScene && queue.TryPeek(out var next))
        {
            if (FloatTextUI.OpenUI(next) is not null)
                return;
            queue.Dequeue();
        }
        m_floatText.Remove(anchor);
    }

    /// <summary>A text that waits for its turn.</summary>
    public sealed record FloatTextInfo(
        BaseCamera? Camera, int FloatTextUITID, int IconTID, SceneObject? AnchorNode, Vector2 OffSet, CombatPlaySpeed PlaySpeed,
        bool IgnoreSpawnRate, MadlibBlock? Block);
}

namespace MORV.Client;

/// <summary>Lets numbers and words rise from figures and widgets. Texts from the same place appear one after another.</summary>
public sealed class FloatTextManager : MonoSingleton<FloatTextManager>
{
    /// <summary>The queue of each anchor. The first text in a queue is already open.</summary>
    private readonly Dictionary<SceneObject, Queue<FloatTextInfo>> m_floatText = [];

    /// <summary>The current battle, or null if there is none.</summary>
    internal static CombatInstance? Battle =>
        GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is CombatPhase phase ? phase.Combat : null;

    /// <summary>How much faster than normal the texts are. They follow the battle's speed only as far as they remain readable.</summary>
    public static float PlaySpeed(CombatPlaySpeed speed) => GameManager.ShuttingDown ? 1 : speed switch
    {
        CombatPlaySpeed.OneX => Session.GameSettings.FloatTextOneXSpeed,
        CombatPlaySpeed.TwoX => Session.GameSettings.FloatTextTwoXSpeed,
        CombatPlaySpeed.FourX => Session.GameSettings.FloatTextFourXSpeed,
        _ => 1,
    };

    /// <summary>Shows what an item was sold for, rising from its tile.</summary>
    public static void EmitSellFloatText(SceneObject emitter, int amount) =>
        FloatTextUI.OpenUI(MORVUISettings.Instance.StatGainFloatTextTID, emitter, MadlibBlock.With("AMT", amount));

    public static void UpdateParticleSystems(IEnumerable<Particles?> systems, CombatPlaySpeed speed) =>
        UpdateParticleSystems(systems, PlaySpeed(speed));

    /// <param name="speed">How much faster than normal they are simulated.</param>
    public static void UpdateParticleSystems(IEnumerable<Particles?> systems, float speed) =>
        CombatHelpers.UpdateParticleSystems(systems, speed);

    /// <inheritdoc cref="UpdateParticleSystems(IEnumerable{Particles?}, float)"/>
    [PublicAPI]
    public static void UpdateParticleSystems(Particles? system, float speed) => UpdateParticleSystems([system], speed);

    /// <param name="floatTextUITID">A layout of <c>content/float-texts</c>.</param>
    /// <param name="ignoreSpawnRate">Whether the text appears at once, without affecting the queue.</param>
    /// <returns>False if the id is 0.</returns>
    public bool CreateFloatText(
        BaseCamera? camera, int floatTextUITID, int iconTID, SceneObject? anchor, Vector2 offset, CombatPlaySpeed playSpeed,
        bool ignoreSpawnRate, MadlibBlock? block)
    {
        if (floatTextUITID == tid.NULL)
            return false;
        QueueFloatText(new(camera, floatTextUITID, iconTID, anchor, offset, playSpeed, ignoreSpawnRate, block));
        return true;
    }

    /// <summary>Shows a text with the amount in its placeholder AMT.</summary>
    [PublicAPI]
    public bool CreateFloatText(
        BaseCamera? camera, int floatTextUITID, int iconTID, SceneObject? anchor, int amount, Vector2 offset, CombatPlaySpeed playSpeed,
        bool ignoreSpawnRate) =>
        CreateFloatText(camera, floatTextUITID, iconTID, anchor, offset, playSpeed, ignoreSpawnRate, MadlibBlock.With("AMT", amount));

    /// <summary>Shows a text over a fighter's head, at the speed of the battle.</summary>
    /// <returns>False if the id is 0 or the fighter has no figure.</returns>
    public bool CreateFloatText(
        CombatantInstance? fighter, int floatTextUITID, int iconTID = tid.NULL, Vector2 offset = default, bool ignoreSpawnRate = false,
        MadlibBlock? block = null) =>
        fighter.Figure() is { } figure && CreateFloatText(
            figure.BattleCamera, floatTextUITID, iconTID, figure.GetDamageTextAnchorNode(), offset,
            fighter!.Combat?.CombatSpeed ?? CombatPlaySpeed.OneX, ignoreSpawnRate, block);

    /// <summary>Shows a text over a fighter's head, with the amount in its placeholder AMT.</summary>
    [PublicAPI]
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

    /// <summary>Opens the anchor's next text, as the interval of the last one is over.</summary>
    public void OnSpawnIntervalComplete(SceneObject? anchor)
    {
        if (anchor is null || !m_floatText.TryGetValue(anchor, out var queue))
            return;
        queue.Dequeue();
        OpenNext(anchor);
    }

    /// <summary>Opens the anchor's next text, skipping any that fail. If the anchor has left the scene, its queue is dropped.</summary>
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

    /// <summary>A text that is waiting for its turn.</summary>
    public sealed record FloatTextInfo(
        BaseCamera? Camera, int FloatTextUITID, int IconTID, SceneObject? AnchorNode, Vector2 OffSet, CombatPlaySpeed PlaySpeed,
        bool IgnoreSpawnRate, MadlibBlock? Block);
}

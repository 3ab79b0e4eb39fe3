namespace MORV.Client;

/// <summary>Lets numbers and words rise from figures and widgets. Those from one place take turns, so that each can be read.</summary>
public sealed class FloatTextManager : MonoSingleton<FloatTextManager>
{
    private const float SPAWN_INTERVAL = 0.3f;

    private readonly Dictionary<SceneObject, Queue<FloatTextInfo>> m_floatText = [];

    /// <summary>How much faster than usual they come and go: a battle raises it with its own speed.</summary>
    public float Speed { get; set; } = 1;

    /// <param name="textTID">A layout of <c>content/float-texts</c>; 0: nothing floats.</param>
    /// <param name="atOnce">It doesn't wait for its turn.</param>
    public static void CreateFloatText(SceneObject anchor, int textTID, MadlibBlock? values = null, int iconTID = 0, bool atOnce = false)
    {
        if (textTID == 0)
            return;

        var info = new FloatTextInfo(textTID, values, iconTID);
        if (atOnce)
            FloatTextUI.OpenUI(info, anchor);
        else
            Instance.QueueFloatText(info, anchor);
    }

    private void QueueFloatText(FloatTextInfo info, SceneObject anchor)
    {
        if (m_floatText.TryAdd(anchor, new([info])))
            StartRoutine(TakeTurns(anchor));
        else
            m_floatText[anchor].Enqueue(info);
    }

    private IEnumerator TakeTurns(SceneObject anchor)
    {
        while (anchor.Alive() && m_floatText[anchor].TryDequeue(out var info))
        {
            FloatTextUI.OpenUI(info, anchor);
            yield return Wait.RealSeconds(SPAWN_INTERVAL / Speed);
        }
        m_floatText.Remove(anchor);
    }
}

public sealed record FloatTextInfo(int FloatTextUITID, MadlibBlock? Block, int IconTID);

namespace MORV.Client;

/// <summary>Lets numbers and words rise from figures and widgets. Those from one place take turns, so that each can be read.</summary>
public sealed class FloatTextManager : MonoSingleton<FloatTextManager>
{
    private readonly Dictionary<SceneObject, Queue<FloatTextInfo>> m_floatText = [];

    /// <summary>How much faster than usual they come and go.</summary>
    public float Speed { get; private set; } = 1;

    private static GameSettings Settings => GameManager.Session.GameSettings;

    /// <summary>They follow a battle's speed only as far as they can still be read.</summary>
    public void SetSpeed(CombatPlaySpeed speed) => Speed = speed switch
    {
        CombatPlaySpeed.FourX => Settings.m_floatTextFourXSpeed,
        CombatPlaySpeed.TwoX => Settings.m_floatTextTwoXSpeed,
        _ => Settings.m_floatTextOneXSpeed,
    };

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
            yield return Wait.RealSeconds(Settings.m_floatTextMinSpawnInterval / Speed);
        }
        m_floatText.Remove(anchor);
    }
}

public sealed record FloatTextInfo(int FloatTextUITID, MadlibBlock? Block, int IconTID);

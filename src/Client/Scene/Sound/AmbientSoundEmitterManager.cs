namespace MORV.Client;

/// <summary>Lets one place at a time make its occasional sounds, with a silence between two places.</summary>
public abstract class AmbientSoundEmitterManager : MonoSingleton<AmbientSoundEmitterManager>
{
    private readonly Dictionary<int, AmbientSoundEmitter> m_emitters = [];

    // During the silence: the one that waits for its end, and the one that was active before it.
    private AmbientSoundEmitter? m_nextEmitter, m_prevEmitter;
    private Routine? m_activation;

    public AmbientSoundEmitter? ActiveEmitter { get; private set; }

    /// <summary>Seconds of silence before a newly chosen emitter is active.</summary>
    protected abstract float ActivationDelay { get; }

    /// <summary>By their template ids.</summary>
    protected Dictionary<int, AmbientSoundEmitter>.ValueCollection Emitters => m_emitters.Values;

    /// <summary>One without a <see cref="TemplateID"/> is left out.</summary>
    public void AddEmitter(AmbientSoundEmitter emitter)
    {
        if (AssetFactory.GetTIDFromObject(emitter) is var id and not tid.NULL)
            m_emitters[id] = emitter;
    }

    // By itself and not by its id, which may be destroyed already, or be a newer copy's by now.
    public void RemoveEmitter(AmbientSoundEmitter emitter) => m_emitters.Remove(m_emitters.FirstOrDefault(it => it.Value == emitter).Key);

    public AmbientSoundEmitter? FindEmitter(int id) => m_emitters.GetValueOrDefault(id);

    /// <summary>Asked every frame while there are several.</summary>
    /// <returns>Null: all stays as it is.</returns>
    protected abstract AmbientSoundEmitter? SelectEmitterToActivate();

    protected override void OnUpdate()
    {
        if (m_emitters.Count > 1)
        {
            if (SelectEmitterToActivate() is { } selected && selected != ActiveEmitter && selected != m_nextEmitter)
                SwitchTo(selected);
            return;
        }
        Activate(null);
        foreach (var only in Emitters)
            Activate(only);
    }

    private void SwitchTo(AmbientSoundEmitter selected)
    {
        if (selected == m_prevEmitter || ActiveEmitter is null && m_nextEmitter is null)
        {
            Activate(selected);
            return;
        }
        m_prevEmitter ??= ActiveEmitter;
        (ActiveEmitter, m_nextEmitter) = (null, selected);
        m_activation ??= StartRoutine(ActivateAfterDelay());
    }

    private IEnumerator ActivateAfterDelay()
    {
        yield return Wait.Seconds(ActivationDelay);
        Activate(m_nextEmitter);
    }

    private void Activate(AmbientSoundEmitter? emitter)
    {
        m_activation?.Cancel();
        ActiveEmitter = emitter;
        m_nextEmitter = null;
        m_prevEmitter = null;
        m_activation = null;
    }
}

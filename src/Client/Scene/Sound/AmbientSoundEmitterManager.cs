namespace MORV.Client;

/// <summary>Lets one place at a time make its occasional sounds, with a silence whenever the place changes.</summary>
public abstract class AmbientSoundEmitterManager : MonoSingleton<AmbientSoundEmitterManager>
{
    private readonly Dictionary<int, AmbientSoundEmitter> m_emitters = [];

    // During the silence: the emitter that will be active next, and the one that was active before.
    private AmbientSoundEmitter? m_nextEmitter, m_prevEmitter;
    private Routine? m_activation;

    public AmbientSoundEmitter? ActiveEmitter { get; private set; }

    /// <summary>How many seconds of silence there are before a newly chosen emitter becomes active.</summary>
    protected abstract float ActivationDelay { get; }

    protected Dictionary<int, AmbientSoundEmitter>.ValueCollection Emitters => m_emitters.Values;

    /// <summary>Ignores an emitter without a <see cref="TemplateID"/>.</summary>
    public void AddEmitter(AmbientSoundEmitter emitter)
    {
        if (AssetFactory.GetTIDFromObject(emitter) is var id and not tid.NULL)
            m_emitters[id] = emitter;
    }

    // Found by reference, because its id may already be destroyed, or belong to a newer copy.
    public void RemoveEmitter(AmbientSoundEmitter emitter) => m_emitters.Remove(m_emitters.FirstOrDefault(it => it.Value == emitter).Key);

    [PublicAPI]
    public AmbientSoundEmitter? FindEmitter(int id) => m_emitters.GetValueOrDefault(id);

    /// <summary>Chooses the active emitter. Called every frame if there are several.</summary>
    /// <returns>Null to change nothing.</returns>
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
        ActiveEmitter = null;
        m_nextEmitter = selected;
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

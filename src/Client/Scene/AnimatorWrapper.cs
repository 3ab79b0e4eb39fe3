namespace MORV.Client;

/// <summary>Drives the animator of its object, and lets it sleep while nothing moves.</summary>
public sealed class AnimatorWrapper : Component
{
    /// <summary>Frames without animation after which the animator is switched off.</summary>
    private const int FRAME_DELAY = 3;

    private readonly bool m_disableWhenIdle = true;

    private long m_lastActiveTime;
    private bool m_isPaused;

    public Animator? ObjectAnimator => field ??= Owner.Get<Animator>();

    public bool IsInitialized() => ObjectAnimator is { IsInitialized: true };

    public bool HasParameter(string parameter) => IsInitialized() && ObjectAnimator!.Parameters.Any(one => one.Name == parameter);

    public void SetTrigger(string name) => Woken(name)?.SetTrigger(name);

    public void ResetTrigger(string name) => Woken(name)?.ResetTrigger(name);

    public void SetBool(string name, bool value) => Woken(name)?.SetBool(name, value);

    public void SetFloat(string name, float value) => Woken(name)?.SetFloat(name, value);

    public void SetInteger(string name, int value) => Woken(name)?.SetInteger(name, value);

    /// <param name="forReset">A trigger is taken back instead of set.</param>
    public void SetAnimationTrigger(SerializedAnimationTrigger triggerInfo, bool forReset = false)
    {
        var name = triggerInfo.m_varName;
        switch (triggerInfo.m_varType)
        {
            case SerializedAnimationTrigger.VariableType.Trigger when forReset: ResetTrigger(name); break;
            case SerializedAnimationTrigger.VariableType.Trigger: SetTrigger(name); break;
            case SerializedAnimationTrigger.VariableType.Int: SetInteger(name, triggerInfo.m_intVarValue); break;
            case SerializedAnimationTrigger.VariableType.Float: SetFloat(name, triggerInfo.m_floatVarValue); break;
            case SerializedAnimationTrigger.VariableType.Bool: SetBool(name, triggerInfo.m_boolVarValue); break;
        }
    }

    public bool GetBool(string name) => HasParameter(name) && ObjectAnimator!.GetBool(name);

    public float GetFloat(string name) => HasParameter(name) ? ObjectAnimator!.GetFloat(name) : 0;

    public int GetInteger(string name) => HasParameter(name) ? ObjectAnimator!.GetInteger(name) : 0;

    public void Play(string state) => Wake()?.Play(state);

    public void SetSpeed(float value) => ObjectAnimator?.Speed = value;

    public void SetLayerWeight(int layer, float weight) => Wake()?.SetLayerWeight(layer, weight);

    public void SetPaused(bool paused)
    {
        m_isPaused = paused;
        Wake();
    }

    protected override void OnActivated() => Wake();

    protected override void OnUpdate()
    {
        if (!m_disableWhenIdle || ObjectAnimator is not { Enabled: true } animator)
            return;
        if (IsAnimating(animator))
            m_lastActiveTime = Clock.Frame;
        else if (Clock.Frame >= m_lastActiveTime + FRAME_DELAY)
            animator.Enabled = false;
    }

    private static bool IsAnimating(Animator animator)
    {
        for (var layer = 0; layer < animator.LayerCount; layer++)
        {
            if (animator.State(layer) is { IsChanging: true }
                or { ClipCount: > 0, IsLooping: true } or { ClipCount: > 0, NormalizedTime: < 1 })
                return true;
        }

        return false;
    }

    /// <summary>Null for a parameter that this model lacks: skills set the same ones on every figure.</summary>
    private Animator? Woken(string parameter) => HasParameter(parameter) ? Wake() : null;

    private Animator? Wake()
    {
        m_lastActiveTime = Clock.Frame;
        ObjectAnimator?.Enabled = !m_isPaused;
        return IsInitialized() ? ObjectAnimator : null;
    }
}

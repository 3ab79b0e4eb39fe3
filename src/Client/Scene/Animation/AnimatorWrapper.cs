namespace MORV.Client;

/// <summary>Controls the animator or the clip player of its object, and disables the animator while nothing moves.</summary>
public sealed partial class AnimatorWrapper : Component
{
    [FromLayout] private readonly bool m_disableWhenIdle = true;

    private bool m_isPaused;

    public Animator? ObjectAnimator => field ??= Owner.Get<Animator>();

    /// <summary>Used by objects without a state machine. It plays the clip that is passed to a setter.</summary>
    public ClipPlayer? ObjectAnimation => field ??= Owner.Get<ClipPlayer>();

    [PublicAPI]
    public bool CanAnimate() => ObjectAnimator is not null || ObjectAnimation is not null;

    [PublicAPI]
    public bool IsInitialized() => ObjectAnimator?.IsInitialized ?? ObjectAnimation is { IsLive: true };

    public bool HasParameter(string parameter) =>
        ObjectAnimator is { IsInitialized: true } animator && animator.Parameters.Any(one => one.Name == parameter);

    public bool IsInState(int layer, int hash) => ObjectAnimator is { IsInitialized: true } it && it.State(layer).NameHash == hash;

    [PublicAPI]
    public bool IsInState(int layer, List<int> hashes) => hashes.Exists(hash => IsInState(layer, hash));

    public void SetTrigger(string name, Clip? clip = null) => WakeFor(name, clip)?.SetTrigger(name);

    [PublicAPI]
    public void ResetTrigger(string name) => WakeFor(name)?.ResetTrigger(name);

    public void SetBool(string name, bool value, Clip? clip = null)
    {
        if (!value && ObjectAnimator is null && clip is not null && ObjectAnimation?.Current == clip)
            ObjectAnimation.Stop();
        WakeFor(name, value ? clip : null)?.SetBool(name, value);
    }

    public void SetFloat(string name, float value, Clip? clip = null) => WakeFor(name, clip)?.SetFloat(name, value);

    public void SetInteger(string name, int value, Clip? clip = null) => WakeFor(name, clip)?.SetInteger(name, value);

    /// <param name="forReset">Whether to reset a trigger instead of setting it.</param>
    public void SetAnimationTrigger(SerializedAnimationTrigger triggerInfo, bool forReset = false, Clip? clip = null)
    {
        if (clip is not null && ObjectAnimation is not null)
            PlayClip(clip);
        else
            SerializedAnimationTrigger.SetAnimationTrigger(triggerInfo, WakeFor(triggerInfo.VarName), forReset);
    }

    [PublicAPI]
    public void ApplyAnimationTriggers(IEnumerable<SerializedAnimationTrigger> parameters)
    {
        foreach (var parameter in parameters)
            SetAnimationTrigger(parameter);
    }

    [PublicAPI]
    public bool GetBool(string name) => ObjectAnimator?.GetBool(name) ?? false;

    [PublicAPI]
    public float GetFloat(string name) => ObjectAnimator?.GetFloat(name) ?? 0;

    [PublicAPI]
    public int GetInteger(string name) => ObjectAnimator?.GetInteger(name) ?? 0;

    [PublicAPI]
    public void Play(string state) => Wake()?.Play(state);

    public void PlayClip(Clip clip) => ObjectAnimation?.Play(clip);

    /// <summary>Applies all pending changes and shows the resulting pose at once.</summary>
    [PublicAPI]
    public void UpdateAnimator() => Wake()?.Evaluate(0);

    public void SetSpeed(float value) => ObjectAnimator?.Speed = value;

    [PublicAPI]
    public void SetLayerWeight(int layer, float weight) => Wake()?.SetLayerWeight(layer, weight);

    [PublicAPI]
    public void SetPaused(bool paused)
    {
        m_isPaused = paused;
        ObjectAnimator?.Enabled = !paused;
        Wake();
    }

    /// <param name="live">True lets it animate; false holds its pose.</param>
    public void SetAnimatorPlaybackPaused(bool live) => ObjectAnimator?.IsPaused = !live;

    [PublicAPI]
    public AnimatorCulling GetCullMode() => ObjectAnimator?.Culling ?? AnimatorCulling.Always;

    [PublicAPI]
    public void SetCullMode(AnimatorCulling mode) => ObjectAnimator?.Culling = mode;

    protected override void OnActivated() => Wake();

    /// <summary>Ends the pause, because the next user of a pooled object expects it to move.</summary>
    protected override void OnDeactivated()
    {
        m_isPaused = false;
        RemoveTrackedAnimator(this);
    }

    /// <summary>Returns null if this model lacks the parameter, because skills set the same ones on every figure.</summary>
    private Animator? WakeFor(string parameter, Clip? clip = null)
    {
        if (ObjectAnimator is null && clip is not null)
            PlayClip(clip);
        return HasParameter(parameter) ? Wake() : null;
    }

    private Animator? Wake()
    {
        TrackAnimator(this);
        return ObjectAnimator is { IsInitialized: true } ? ObjectAnimator : null;
    }
}

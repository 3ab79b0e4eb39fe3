namespace MORV.Client;

// One routine watches all enabled animators, and disables each soon after it has come to rest.
public sealed partial class AnimatorWrapper
{
    private static readonly List<TrackedAnimator> sm_animatorsToUpdate = new(200);
    private static Routine? sm_updateRoutine;

    static AnimatorWrapper() => AppStatics.OnReset(() =>
    {
        sm_animatorsToUpdate.Clear();
        sm_updateRoutine = null;
    });

    /// <summary>Enables the animator, unless it is paused, and watches it until it comes to rest.</summary>
    public static void TrackAnimator(AnimatorWrapper? wrapper)
    {
        if (wrapper is not { m_disableWhenIdle: true, m_isPaused: false, ObjectAnimator: { IsInitialized: true } animator })
            return;
        animator.Enabled = true;
        if (sm_animatorsToUpdate.Find(tracked => tracked.Animator == animator) is { } known)
            known.UpdateActiveTime();
        else
            sm_animatorsToUpdate.Add(new(animator));
        if (sm_updateRoutine is not { IsDone: false })
            sm_updateRoutine = Runnable.Run(UpdateAnimatorCR(), "AnimatorWrapperUpdate");
    }

    /// <summary>Stops watching the animator, without disabling it.</summary>
    public static void RemoveTrackedAnimator(AnimatorWrapper? wrapper) =>
        sm_animatorsToUpdate.RemoveAll(tracked => tracked.Animator == wrapper?.ObjectAnimator);

    [PublicAPI]
    public static bool IsTrackedAnimator(AnimatorWrapper? wrapper) =>
        sm_animatorsToUpdate.Exists(tracked => tracked.Animator == wrapper?.ObjectAnimator);

    /// <summary>
    /// Whether the animator is playing. A weak graphics card skips loops, but always plays animations that end, because other code waits
    /// for them.
    /// </summary>
    public static bool AnimatorActive(Animator? animator)
    {
        for (var layer = 0; layer < animator?.LayerCount; layer++)
        {
            var state = animator.State(layer);
            var plays = state.IsLooping
                ? DevicePolicy.Instance.CurrentGPUPolicy != DevicePolicy.DeviceGPUPolicy.LowEnd
                : state.NormalizedTime < 1;
            if (state.IsChanging || state.ClipCount > 0 && plays)
                return true;
        }

        // A paused animator must still process the changes and events that are requested meanwhile.
        return animator is { IsPaused: true };
    }

    private static IEnumerator UpdateAnimatorCR()
    {
        while (sm_animatorsToUpdate.Count > 0)
        {
            yield return Wait.Frame;
            for (var i = sm_animatorsToUpdate.Count - 1; i >= 0; i--)
            {
                var tracked = sm_animatorsToUpdate[i];
                if (AnimatorActive(tracked.Animator.OrNone()))
                {
                    tracked.UpdateActiveTime();
                }
                else if (tracked.Animator.IsDestroyed || tracked.ReadyToDisable)
                {
                    sm_animatorsToUpdate.RemoveAt(i);
                    tracked.Animator.Enabled = false;
                }
            }
        }
    }

    private sealed class TrackedAnimator(Animator animator)
    {
        /// <summary>After how many frames without animation an animator is disabled.</summary>
        private const int FRAME_DELAY = 3;

        private long m_lastActiveTime = Clock.Frame;

        public Animator Animator => animator;

        public bool ReadyToDisable => Clock.Frame >= m_lastActiveTime + FRAME_DELAY;

        public void UpdateActiveTime() => m_lastActiveTime = Clock.Frame;
    }
}

namespace MORV.Client;

/// <summary>Fades a whole visual in or out, always completely.</summary>
public class FadeMaterialStateHelper : MaterialStateHelper
{
    public const float FADE_TIME_SECS = 0.5f;
    private const string FADE_PROPERTY_NAME = "_Alpha";

    private Routine? m_fade;
    private float m_target;

    public float CurrentAlpha { get; private set; } = 1;

    public override bool ShouldUseCreatedMaterial() => CurrentAlpha < 1;

    public override void Init(AppearanceVisual appearanceVisual)
    {
        base.Init(appearanceVisual);
        CurrentAlpha = 1;
    }

    public override void Deinit()
    {
        CleanupFadeRoutines();
        CurrentAlpha = 1;
        base.Deinit();
    }

    /// <param name="onComplete">Called at once if the visual is already invisible or fading out.</param>
    public void FadeOut(Action? onComplete = null) => FadeTo(0, onComplete);

    public void FadeIn(Action? onComplete = null) => FadeTo(1, onComplete);

    /// <summary>Stops a running fade where it is. Its callback is still called, so that nobody waits for ever.</summary>
    public void CleanupFadeRoutines()
    {
        var fade = m_fade;
        m_fade = null;
        fade?.Cancel();
    }

    public void SetShaderAlpha(float value)
    {
        CurrentAlpha = value;
        if (value >= 1)
        {
            CheckForRestore();
            return;
        }

        VerifyCreatedMaterialsAvailable();
        foreach (var info in ObjectMaterials)
            Show(info.Values, value);
    }

    protected override void Restore(MaterialValues values) => Show(values, 1);

    protected virtual void OnFadeStarted()
    {
    }

    /// <summary>Also sets the keyword, because a model is only drawn transparently with it.</summary>
    private static void Show(MaterialValues values, float alpha)
    {
        values.SetFloat(FADE_PROPERTY_NAME, alpha);
        values.SetKeyword(FadeOutMaterialData.ENABLE_ALPHA_KEYWORD, alpha < 1);
    }

    private void FadeTo(float target, Action? onComplete)
    {
        if (m_fade is { IsDone: false } && m_target == target)
        {
            onComplete?.Invoke();
            return;
        }

        CleanupFadeRoutines();
        m_target = target;
        if (m_appearanceVisual is { IsLive: true } visual && CurrentAlpha != target)
        {
            m_fade = visual.StartRoutine(Fade(1 - target, target, onComplete));
            return;
        }

        SetShaderAlpha(target);
        onComplete?.Invoke();
    }

    private IEnumerator Fade(float from, float to, Action? onComplete)
    {
        try
        {
            OnFadeStarted();
            yield return Smooth.Over(FADE_TIME_SECS, t => SetShaderAlpha(float.Lerp(from, to, t)),
                () => TimeManager.Instance.DeltaTimeScaledPause);
        }
        finally
        {
            m_fade = null;
            onComplete?.Invoke();
        }
    }
}

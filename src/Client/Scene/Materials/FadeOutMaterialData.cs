namespace MORV.Client;

/// <summary>Fades one renderer of a prop step by step, using the renderer's own values.</summary>
/// <param name="fadeSpeed">The fraction of a complete fade per second, or 0 for the speed at which the token fades.</param>
/// <param name="fadeMaterials">The materials used while fading, slot by slot. None to keep the renderer's own.</param>
public sealed class FadeOutMaterialData(Renderer? fadeRenderer, string fadeVarName, float fadeSpeed, params Material[] fadeMaterials)
    : AutoPropertyBase
{
    public const string ENABLE_ALPHA_KEYWORD = "_ENABLE_ALPHA";

    private Material[]? m_originalMaterials;
    private float m_internalFadeSpeed = fadeSpeed;

    /// <summary>1 is fully visible, 0 is invisible. The value may go beyond both.</summary>
    private float m_currentFadeValue = 1;

    public Renderer? FadeRenderer => fadeRenderer.OrNone();

    public float FadeSpeed =>
        m_internalFadeSpeed != 0 ? m_internalFadeSpeed : m_internalFadeSpeed = 1 / Session.BoardSettings.PlayerFadeDuration;

    public static bool IsFadeOutComplete(List<FadeOutMaterialData> list) => list.TrueForAll(data => data.m_currentFadeValue <= 0);

    public static bool IsFadeInComplete(List<FadeOutMaterialData> list) => list.TrueForAll(data => data.m_currentFadeValue >= 1);

    public void InitializeFade(float startingValue)
    {
        Show(startingValue);
        if (FadeRenderer is not { } renderer)
            return;
        renderer.Enabled = true;
        renderer.Values.SetKeyword(ENABLE_ALPHA_KEYWORD, true);
        if (fadeMaterials.Length == 0)
            return;
        m_originalMaterials ??= [.. renderer.Materials];
        SetMaterials(renderer, fadeMaterials);
    }

    /// <summary>At 1, the renderer is restored to its original state. At 0, it's switched off.</summary>
    public void UninitializeFade(float endingValue)
    {
        Show(endingValue);
        if (endingValue <= 0)
            DisableRenderers();
        if (endingValue < 1 || FadeRenderer is not { } renderer)
            return;
        if (m_originalMaterials is not null)
            SetMaterials(renderer, m_originalMaterials);
        renderer.Values.SetKeyword(ENABLE_ALPHA_KEYWORD, false);
        renderer.Enabled = true;
        m_originalMaterials = null;
    }

    /// <summary>Fades by one frame's step, in real time.</summary>
    /// <param name="sign">1 to fade in, -1 to fade out.</param>
    public void DoFade(int sign)
    {
        if (!TimeManager.HasInstance)
            return;
        FadeRenderer?.Enabled = true;
        Show(m_currentFadeValue + FadeSpeed * sign * TimeManager.Instance.DeltaTimeReal);
    }

    public void DisableRenderers() => FadeRenderer?.Enabled = false;

    [PublicAPI]
    public void EnableRenderersBasedOnFade() => FadeRenderer?.Enabled = m_currentFadeValue > 0;

    /// <summary>Replaces the renderer's first material, but only if it's the given one.</summary>
    [PublicAPI]
    public void ChangeMaterial(MaterialDisplayData? fromMaterial, MaterialDisplayData? toMaterial)
    {
        if (toMaterial?.MaterialData is { } next && FadeRenderer is { Materials: [var worn, ..] materials }
            && worn == fromMaterial?.MaterialData)
            materials[0] = next;
    }

    private static void SetMaterials(Renderer renderer, Material[] materials)
    {
        renderer.Materials.Clear();
        Array.ForEach(materials, renderer.Materials.Add);
    }

    private void Show(float value)
    {
        m_currentFadeValue = value;
        FadeRenderer?.Values.SetFloat(fadeVarName, Math.Clamp(value, 0, 1));
    }
}

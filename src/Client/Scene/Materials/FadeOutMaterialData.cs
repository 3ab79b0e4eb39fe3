namespace MORV.Client;

/// <summary>Fades one renderer of a prop step by step, by the renderer's own values.</summary>
/// <param name="fadeSpeed">Of the whole way in a second; 0: as quickly as the token fades.</param>
/// <param name="fadeMaterials">What it wears while it fades, slot by slot; none: its own materials.</param>
public sealed class FadeOutMaterialData(Renderer? fadeRenderer, string fadeVarName, float fadeSpeed, params Material[] fadeMaterials)
{
    public const string ENABLE_ALPHA_KEYWORD = "_ENABLE_ALPHA";

    private Material[]? m_originalMaterials;
    private float m_internalFadeSpeed = fadeSpeed;

    /// <summary>1 is all there, 0 is gone. It may pass both.</summary>
    private float m_currentFadeValue = 1;

    public Renderer? FadeRenderer => fadeRenderer.OrNone();

    public float FadeSpeed =>
        m_internalFadeSpeed != 0 ? m_internalFadeSpeed : m_internalFadeSpeed = 1 / Session.BoardSettings.m_playerFadeDuration;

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

    /// <summary>At 1 the renderer is as before, at 0 it is off.</summary>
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
        (renderer.Enabled, m_originalMaterials) = (true, null);
    }

    /// <summary>One frame's step, on the real clock.</summary>
    /// <param name="sign">1 in, -1 out.</param>
    public void DoFade(int sign)
    {
        if (!TimeManager.HasInstance)
            return;
        FadeRenderer?.Enabled = true;
        Show(m_currentFadeValue + FadeSpeed * sign * TimeManager.Instance.DeltaTimeReal);
    }

    public void DisableRenderers() => FadeRenderer?.Enabled = false;

    public void EnableRenderersBasedOnFade() => FadeRenderer?.Enabled = m_currentFadeValue > 0;

    /// <summary>Only if it wears the first.</summary>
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

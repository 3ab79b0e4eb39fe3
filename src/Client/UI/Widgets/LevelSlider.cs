namespace MORV.Client;

/// <summary>Lets the player choose a whole number, by dragging or with the buttons at both ends.</summary>
public sealed class LevelSlider : Component
{
    [FromLayout] private readonly Slider m_slider = null!;
    [FromLayout] private readonly Button m_minus = null!, m_plus = null!;

    private bool m_isSetByCode;

    /// <summary>Raised when the player has moved the slider.</summary>
    public event Action? Changed;

    public int Value => (int)m_slider.Value;

    /// <summary>Sets the range and the value. A value outside the range is clamped.</summary>
    public void Show(int min, int max, int value)
    {
        m_isSetByCode = true;
        m_slider.Min = min;
        m_slider.Max = max;
        m_slider.Value = value;
        m_isSetByCode = false;
        m_slider.IsInteractable = min < max;
        SetButtonsInteractive(min < max);
    }

    public void SetButtonsInteractive(bool interactive) => m_minus.IsInteractable = m_plus.IsInteractable = interactive;

    [FromLayout]
    private void OnStepClicked(int step) => m_slider.Value += step;

    [FromLayout]
    private void OnSliderMoved()
    {
        if (m_isSetByCode)
            return;
        AudioManager.PlaySound("slider");
        Changed?.Invoke();
    }
}

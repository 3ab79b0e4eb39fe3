using System.Globalization;

namespace MORV.Client;

/// <summary>Shows progress as text: the value, the value and its maximum, and the value after the next step.</summary>
public class TextProgressionVisual : ProgressionVisual
{
    /// <summary>The placeholder is AMT. If the label has no text, it shows only the number.</summary>
    [FromLayout] private readonly Label? m_currValText;

    /// <summary>The placeholders are CUR and MAX.</summary>
    [FromLayout] private readonly Label? m_minMaxValText;

    /// <summary>The placeholder is AMT.</summary>
    [FromLayout] private readonly Label? m_upgradeText;

    public void SetProgressionText(int progress)
    {
        if (m_currValText is ILocalizedText { LocalizationText: not null })
            m_currValText.SetMadlibArgs("AMT", progress);
        else
            m_currValText?.Text = progress.ToString(CultureInfo.InvariantCulture);
    }

    [PublicAPI]
    public void ShowUpgrade(bool active) => m_upgradeText?.Owner.IsActive = active;

    public override void Refresh()
    {
        m_currValText?.Owner.IsActive = CurrentState is not null;
        if (CurrentState is null)
            return;

        SetProgressionText(Shown);
        m_minMaxValText?.SetMadlibArgs("CUR", Shown, refresh: false);
        m_minMaxValText?.SetMadlibArgs("MAX", GetProgressionCostTable()?.ProgressCount ?? 0);
        if (NextState is not null)
            m_upgradeText.SetMadlibArgs("AMT", NextState.GetProgressDisplay(ForProgression));
    }
}

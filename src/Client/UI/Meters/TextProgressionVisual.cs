using System.Globalization;

namespace MORV.Client;

/// <summary>Progress in words: its value, that value of the highest, and what it would be after the next step.</summary>
public class TextProgressionVisual : ProgressionVisual
{
    /// <summary>Their gaps: AMT; CUR and MAX; AMT. A first one without a text shows the bare digits.</summary>
    private readonly Label? m_currValText, m_minMaxValText, m_upgradeText;

    public void SetProgressionText(int progress)
    {
        if (m_currValText is ILocalizedText { LocalizationText: not null })
            m_currValText.SetMadlibArgs("AMT", progress);
        else
            m_currValText?.Text = progress.ToString(CultureInfo.InvariantCulture);
    }

    public void ShowUpgrade(bool active) => m_upgradeText?.Owner.IsActive = active;

    protected override void Refresh()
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

namespace MORV.Client;

/// <summary>Shows one of two labels: the first for a single amount (placeholder AMT), the second for a range (placeholders MIN and MAX).</summary>
public static class AmountLabels
{
    public static void Show(Label? single, Label? range, int min, int max, bool isRange, bool isShown = true)
    {
        single?.Owner.IsActive = isShown && !isRange;
        range?.Owner.IsActive = isShown && isRange;
        single.SetMadlibArgs("AMT", min);
        range.SetMadlibArgs("MIN", min, refresh: false);
        range.SetMadlibArgs("MAX", max);
    }
}

namespace MORV.Client;

/// <summary>Shows one reward or cost outside a list, with its amount or range.</summary>
public sealed class DisplayInfoVisual : AppearanceVisualPanel
{
    [FromLayout] private readonly Label? m_amountText, m_minMaxAmountText;

    public override void Initialize(MORVDisplayInfo? displayInfo, MadlibBlock? descriptionBlock = null)
    {
        base.Initialize(displayInfo, descriptionBlock);
        AmountLabels.Show(
            m_amountText, m_minMaxAmountText, displayInfo?.MinAmount ?? 0, displayInfo?.MaxAmount ?? 0,
            displayInfo is { IsVariableAmount: true }, isShown: displayInfo is not null);
    }
}

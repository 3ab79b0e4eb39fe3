namespace MORV.Client;

/// <summary>One answer of a <see cref="MessageBox"/>.</summary>
/// <param name="Icon">The name of one of the theme's icons, shown before the caption.</param>
public sealed record ButtonConfig(LocalizationText? Caption = null, Action? OnClick = null, string? Icon = null)
{
    /// <summary>Whether the answer costs the player something. The back key never gives such an answer.</summary>
    public bool IsCostly { get; init; }

    /// <summary>
    /// The button's style. If null, it depends on the position, so that the first answer is highlighted. Answers that end something are
    /// "secondary"; those that sell, delete or expel somebody are "danger".
    /// </summary>
    public string? Style { get; init; }
}

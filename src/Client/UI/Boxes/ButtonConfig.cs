namespace MORV.Client;

/// <summary>One answer of a <see cref="MessageBox"/>.</summary>
/// <param name="Icon">The name of one of the theme's icons, shown before the caption.</param>
public sealed record ButtonConfig(LocalizationText? Caption = null, Action? OnClick = null, string? Icon = null)
{
    /// <summary>It costs the player something, so the back key never gives it.</summary>
    public bool IsCostly { get; init; }

    /// <summary>
    /// Null: the one of its place, so the first answer is lit. One that ends something is "secondary", one that sells, deletes or
    /// shows somebody out "danger".
    /// </summary>
    public string? Style { get; init; }
}

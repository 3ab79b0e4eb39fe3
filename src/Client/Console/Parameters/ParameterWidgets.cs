namespace MORV.Client;

// The interfaces between the console's form and the kinds of parameters. Each represents one control.

/// <summary>A switch.</summary>
public interface ICSRParameterToggle
{
    bool IsToggled(string text);

    CSRParameterValue Value(bool isOn);
}

/// <summary>A slider with steps.</summary>
public interface ICSRParameterNonSmoothSlider
{
    int Count { get; }

    /// <param name="index">May lie outside the steps.</param>
    bool TryGetIndexOfValue(object? value, out int index);

    CSRParameterValue ValueAtIndex(int index);
}

/// <summary>A slider without steps.</summary>
public interface ICSRParameterSmoothSlider
{
    /// <param name="fraction">May lie outside 0 to 1.</param>
    bool TryGetPercentageOfValue(object? value, out float fraction);

    CSRParameterValue ValueAtPercentage(float fraction);
}

/// <summary>A text field.</summary>
public interface ICSRParameterTextInputField
{
    CSRParameterValue? InputTextValue(string text);
}

/// <summary>A list to choose from.</summary>
public interface ICSRParameterDropDown
{
    [PublicAPI] int Count { get; }

    IEnumerable<CSRParameterValue> Values { get; }

    [PublicAPI]
    CSRParameterValue? Value(object? value);

    CSRParameterValue? IndexedValue(int index);

    bool TryGetIndex(CSRParameterValue value, out int index);

    /// <param name="callback">Receives the command's name if the list arrives later.</param>
    void Refresh(Action<string>? callback);
}

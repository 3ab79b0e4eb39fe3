using System.Text.RegularExpressions;

namespace MORV.Client;

// The form for the parameter that is being typed. It only changes the line, and never runs it.
public sealed partial class CSRCommandsView
{
    [FromLayout] private readonly SceneObject m_parameterControls = null!;

    /// <summary>The name of the parameter.</summary>
    [FromLayout] private readonly Label m_paramInfoField = null!;

    [FromLayout] private readonly Slider m_parameterSlider = null!;
    [FromLayout] private readonly Label m_parameterSliderValue = null!;
    [FromLayout] private readonly TextField m_parameterInputField = null!;
    [FromLayout] private readonly DropDown m_parameterDropdown = null!;
    [FromLayout] private readonly Toggle m_parameterToggle = null!;
    [FromLayout] private readonly CoreButton m_parameterEnterButton = null!;

    private CSRParameter? m_currParameter, m_prevParameter;

    /// <summary>What the form would write into the line.</summary>
    private string m_currArgument = "";

    /// <summary>What has already been typed for this parameter.</summary>
    private string m_formattedLastArgument = "";

    /// <summary>Splits a line in the same way as the processor. A quote that is still open extends to the end.</summary>
    public static List<string> SeparatedInputs(string text) =>
        CSRCommandProcessor.SeparateInputs(text.Count(letter => letter == '"') % 2 == 0 ? text : $"{text}\"");

    /// <summary>Makes a parameter's name readable: "targetTID" becomes "Target T.I.D.", and "amount2" becomes "Amount 2".</summary>
    public static string FormattedVariableName(string name)
    {
        var text = name[(name.IndexOf('_') + 1)..];
        if (text.IndexOf('_') is > 0 and var end)
            text = text[..end];
        if (text.Length == 0)
            text = name;
        text = CapitalPattern().Replace(text, " $1$2");
        text = FigurePattern().Replace(text, "$1 $2");
        text = TwoCapitalsPattern().Replace(text, "$1.$2.");
        text = LastCapitalPattern().Replace(text, ".$1. ");
        text = CapitalOfWordPattern().Replace(text, ".$1. $2$3");
        text = BlanksPattern().Replace(text, " ");
        text = LastBlankPattern().Replace(text, "");
        return text.Length > 0 && char.IsLower(text[0]) ? char.ToUpperInvariant(text[0]) + text[1..] : text;
    }

    [GeneratedRegex("(?<!^)([A-Z])([a-z]*)")]
    private static partial Regex CapitalPattern();

    [GeneratedRegex("([a-z])([0-9])")]
    private static partial Regex FigurePattern();

    [GeneratedRegex("([A-Z]) ([A-Z]) ")]
    private static partial Regex TwoCapitalsPattern();

    [GeneratedRegex("[.]([A-Z])($| )")]
    private static partial Regex LastCapitalPattern();

    [GeneratedRegex("[.]([A-Z])[.]([A-Z])([a-z])")]
    private static partial Regex CapitalOfWordPattern();

    [GeneratedRegex("( {2,})")]
    private static partial Regex BlanksPattern();

    [GeneratedRegex("( $)")]
    private static partial Regex LastBlankPattern();

    [GeneratedRegex("(\"{3,})")]
    private static partial Regex TooManyQuotesPattern();

    private void UpdateParameterControl(string text)
    {
        var words = SeparatedInputs(text);
        if (words.Count == 0 || (words.Count == 1 && !text.EndsWith(' ')))
        {
            HideParameterControls();
            return;
        }

        var command = m_lastFilteredSingleLogEntry?.Command ?? CSRCommandProcessor.CommandMap.GetValueOrDefault(words[0]);
        if (command.m_parameters is not { } parameters)
            return;
        var beginsNew = text.EndsWith(' ') && m_quotationCounter % 2 == 0;
        if (beginsNew && words.Count == parameters.Length + 1)
        {
            HideParameterControls();
            return;
        }

        m_argInfoField.Owner.IsActive = false;
        var index = beginsNew ? words.Count - 1 : words.Count - 2;
        if (index >= parameters.Length)
            return;
        m_formattedLastArgument = beginsNew ? "" : words[^1];
        Show(parameters[index]);
    }

    private void Show(CSRParameter parameter)
    {
        // A list or a switch is only set up again if it wasn't already visible for the same parameter.
        var isNew = parameter != m_prevParameter;
        var hadSlider = m_parameterSlider.Owner.IsActive;
        var hadDropdown = m_parameterDropdown.Owner.IsActive;
        var hadToggle = m_parameterToggle.Owner.IsActive;
        HideParameterControls();
        m_currParameter = parameter;
        m_currArgument = "0";
        m_parameterControls.IsActive = true;
        m_paramInfoField.Text = FormattedVariableName(parameter.ParamInfo!.Name!);

        var preset = parameter.DefaultValue();
        switch (parameter)
        {
            case ICSRParameterNonSmoothSlider steps:
                ShowSlider(wholeNumbers: true, steps.Count - 1, preset, isNew || hadSlider,
                    value => steps.TryGetIndexOfValue(value, out var step) ? step : null);
                break;
            case ICSRParameterSmoothSlider smooth:
                ShowSlider(wholeNumbers: false, 1, preset, isNew || hadSlider,
                    value => smooth.TryGetPercentageOfValue(value, out var fraction) ? fraction : null);
                break;
            case ICSRParameterTextInputField field:
                Offer(m_parameterInputField.Owner);
                var typed = m_formattedLastArgument.Length > 0 ? field.InputTextValue(m_formattedLastArgument) : preset;
                m_parameterInputField.SetSilently(typed?.Label ?? "");
                OnParameterInputFieldEndEdit(m_parameterInputField.Text);
                break;
            case ICSRParameterDropDown list:
                Offer(m_parameterDropdown.Owner);
                if (isNew || !hadDropdown)
                {
                    list.Refresh(OnServiceListArrived);
                    FillDropdown(list);
                }
                AdjustDropdown(list);
                OnParameterDropdownChanged();
                break;
            case ICSRParameterToggle toggle:
                Offer(m_parameterToggle.Owner);
                if (isNew || !hadToggle)
                    m_parameterToggle.SetSilently(toggle.IsToggled(preset?.Label ?? ""));
                if (m_formattedLastArgument.Length > 0)
                    m_parameterToggle.SetSilently(toggle.IsToggled(m_formattedLastArgument));
                OnParameterToggleChanged();
                break;
            default:
                break;
        }
        m_prevParameter = parameter;
    }

    private void Offer(SceneObject control)
    {
        control.IsActive = true;
        EnableEnterButton(true);
    }

    /// <param name="placeOf">Returns a value's position on the slider; null if it has none.</param>
    private void ShowSlider(bool wholeNumbers, float max, CSRParameterValue? preset, bool takesPreset, Func<object?, float?> placeOf)
    {
        Offer(m_parameterSlider.Owner);
        m_parameterSliderValue.Owner.IsActive = true;
        m_parameterSlider.WholeNumbers = wholeNumbers;
        m_parameterSlider.Min = 0;
        m_parameterSlider.Max = max;
        var value = m_formattedLastArgument.Length > 0 ? m_formattedLastArgument : takesPreset ? preset?.Value : null;
        if (value is not null && placeOf(value) is { } place)
            m_parameterSlider.Value = place;
        OnParameterSliderChanged();
    }

    private void FillDropdown(ICSRParameterDropDown list)
    {
        m_parameterDropdown.Options.Clear();
        foreach (var value in list.Values)
            m_parameterDropdown.Options.Add(value.Label);
        Choose(list, (list as CSRParameter)!.DefaultValue(), otherwise: 0);
    }

    private void AdjustDropdown(ICSRParameterDropDown list)
    {
        var parameter = (CSRParameter)list;
        var value = m_formattedLastArgument.Length > 0 ? parameter.ArgumentValue(m_formattedLastArgument, out _, out _) : parameter.DefaultValue();
        Choose(list, value, otherwise: m_parameterDropdown.Chosen);
    }

    private void Choose(ICSRParameterDropDown list, CSRParameterValue? value, int otherwise) =>
        m_parameterDropdown.Chosen = value is not null && list.TryGetIndex(value, out var index) ? index : otherwise;

    /// <summary>Called when a list from a service has arrived. Another command may be being typed by then.</summary>
    private void OnServiceListArrived(string commandName)
    {
        if (!this.Alive() || m_lastFilteredSingleLogEntry?.Name != commandName || m_currParameter is not ICSRParameterDropDown list)
            return;
        FillDropdown(list);
        AdjustDropdown(list);
        OnParameterDropdownChanged();
    }

    [FromLayout]
    private void OnParameterSliderChanged()
    {
        var value = m_currParameter switch
        {
            ICSRParameterSmoothSlider smooth => smooth.ValueAtPercentage(m_parameterSlider.Value),
            ICSRParameterNonSmoothSlider steps => steps.ValueAtIndex((int)MathF.Round(m_parameterSlider.Value)),
            _ => null,
        };
        if (value is null)
            return;
        m_currArgument = value.Argument;
        m_parameterSliderValue.Text = value.Label;
    }

    [FromLayout]
    private void OnParameterInputFieldEndEdit(string text)
    {
        if ((m_currParameter as ICSRParameterTextInputField)?.InputTextValue(text) is { } value)
            m_currArgument = value.Argument;
    }

    [FromLayout]
    private void OnParameterDropdownChanged()
    {
        if ((m_currParameter as ICSRParameterDropDown)?.IndexedValue(m_parameterDropdown.Chosen) is { } value)
            m_currArgument = value.Argument;
    }

    [FromLayout]
    private void OnParameterToggleChanged()
    {
        if ((m_currParameter as ICSRParameterToggle)?.Value(m_parameterToggle.IsOn) is { } value)
            m_currArgument = value.Argument;
    }

    /// <summary>Writes the argument into the line, replacing what was already typed of it. The form then moves on to the next parameter.</summary>
    [FromLayout]
    private void OnParameterEnterButton()
    {
        if (m_currArgument.Length == 0 || m_currParameter is null)
            return;
        if (m_currParameter is CSRParameterEnumerable list)
            list.Picked = list.IndexedValue(m_parameterDropdown.Chosen);

        var text = m_inputField.Text;
        if (m_formattedLastArgument.Length > 0)
        {
            var at = text.LastIndexOf($"\"{m_formattedLastArgument}", StringComparison.Ordinal);
            if (at <= 0)
                at = text.LastIndexOf(m_formattedLastArgument, StringComparison.Ordinal);
            if (at > 0)
                text = text[..at];
        }
        text += m_currArgument.EndsWith(' ') ? m_currArgument : $"{m_currArgument} ";
        WriteLine(TooManyQuotesPattern().Replace(text, "\"\""));
        FocusInput();
    }

    /// <summary>Clears the entries picked from lists, because they only apply to one line.</summary>
    private static void ForgetPicks(CSRCommandEntry? entry)
    {
        foreach (var list in entry.OrNone()?.Command.m_parameters?.OfType<CSRParameterEnumerable>() ?? [])
            list.Picked = null;
    }

    private void HideParameterControls()
    {
        Component[] controls = [m_parameterSlider, m_parameterSliderValue, m_parameterInputField, m_parameterDropdown, m_parameterToggle];
        foreach (var control in controls)
            control.Owner.IsActive = false;
        m_parameterControls.IsActive = false;
        EnableEnterButton(false);
    }

    /// <summary>Enables or hides the button. In the portrait layout it stays visible when it is disabled.</summary>
    private void EnableEnterButton(bool isOn)
    {
        m_parameterEnterButton.IsInteractable = isOn;
        m_parameterEnterButton.Owner.IsActive = isOn || m_isPortraitMode;
    }
}

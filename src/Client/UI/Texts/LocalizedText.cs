using System.Globalization;

namespace MORV.Client;

/// <summary>A label that remembers its text's key and values: a layout names the text, code fills its gaps one by one.</summary>
public class LocalizedText : Label
{
    public LocalizationText? LocalizationText { get; set; }

    public MadlibBlock MadLibs { get; set; } = new();

    public void RefreshText() => Text = LocalizationText.IsNullOrEmpty() ? "" : LocalizationText.GetStringWithFormat(MadLibs);

    public void SetMadlibArgs<T>(string token, T value)
    {
        MadLibs.AddArg(token, value);
        RefreshText();
    }

    protected override void OnActivated()
    {
        Locale.Instance.OnLocaleChanged += OnLocaleChanged;
        RefreshText();
    }

    protected override void OnDeactivated() => Locale.Instance.OnLocaleChanged -= OnLocaleChanged;

    private void OnLocaleChanged(CultureInfo culture, string isoCode) => RefreshText();
}

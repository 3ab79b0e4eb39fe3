using System.Globalization;

namespace MORV.Client;

/// <summary>The list in which the player selects the game's language. The language changes at once, without confirmation or restart.</summary>
public sealed class LanguagePanel : Component, IBackHandler
{
    private static readonly Vector3 sm_closedArrow = Vector3.Zero, sm_openArrow = new(180, 0, 0);

    [FromLayout] private readonly Image m_selectedLanguageIcon = null!;
    [FromLayout] private readonly Label m_selectedLanguageLabel = null!;
    [FromLayout] private readonly Image? m_dropDownBtnIcon;
    [FromLayout] private readonly SceneObject m_dropDownAnchor = null!;
    [FromLayout] private readonly List<LanguageOption> m_languageOptions = [];

    private bool m_sortCollapsed = true;
    private string? m_newlySelectedLanguageCode;

    public bool StepBack()
    {
        if (m_sortCollapsed)
            return false;
        SetLanguagePanelCollapsed(true);
        return true;
    }

    [FromLayout]
    public void OnDropDownButtonClicked() => SetLanguagePanelCollapsed(!m_sortCollapsed);

    [FromLayout]
    public void OnLanguageClicked(string languageCode)
    {
        m_newlySelectedLanguageCode = languageCode;
        SetSelectedLanguageDisplay(languageCode);
        SetLanguagePanelCollapsed(true);
        SetNewLanguagePreference();
    }

    public void OnLocaleChanged(CultureInfo culture, string isoCode) => SetSelectedLanguageDisplay(culture.Name);

    public void SetSelectedLanguageDisplay(string languageCode)
    {
        if (GetLanguageOption(languageCode) is not { } option)
            return;

        m_selectedLanguageIcon.ApplySprite(option.FlagSpriteTID);
        m_selectedLanguageLabel.SetText(option.LanguageNameText);
    }

    public void SetNewLanguagePreference()
    {
        var code = GetLanguageOption(m_newlySelectedLanguageCode)?.LanguageCode;
        if (code is not null && code != AssetFactory.GetLocalePreference().CultureIsoCode)
            AssetFactory.Instance.SetLocalePreference(code);
    }

    public void SetLanguagePanelCollapsed(bool collapsed)
    {
        m_sortCollapsed = collapsed;
        m_dropDownAnchor.IsActive = !collapsed;
        m_dropDownBtnIcon?.Owner.LocalAngles = collapsed ? sm_closedArrow : sm_openArrow;
    }

    public LanguageOption? GetLanguageOption(string? code) => m_languageOptions.Find(option => option.LanguageCode == code);

    protected override void OnActivated()
    {
        m_newlySelectedLanguageCode = null;
        Listen(Locale.Instance, nameof(Locale.Instance.OnLocaleChanged), OnLocaleChanged);
        SetSelectedLanguageDisplay(AssetFactory.GetLocalePreference().CultureIsoCode);
    }

    protected override void OnDeactivated()
    {
        SetLanguagePanelCollapsed(true);
        if (PersistManager.IsUsable)
            PersistManager.Instance.FlushImmediate();
    }

    /// <param name="LanguageCode">Such as "de-DE".</param>
    public sealed record LanguageOption(string LanguageCode, int FlagSpriteTID, LocalizationText LanguageNameText)
    {
        /// <summary>
        /// Parses an option as written in a layout: the language code, the path of the flag and the key of the name, separated by spaces.
        /// </summary>
        public static LanguageOption? Parse(string text) =>
            text.Split(' ') is [var code, var flag, var name] ? new(code, AssetFactory.Instance.FindID(flag), name) : null;
    }
}

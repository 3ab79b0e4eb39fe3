namespace MORV.Client;

/// <summary>A hint for who is signed in with a certain provider.</summary>
public sealed class LinkDevicePrompt : Component
{
    private readonly Label m_promptField = null!;

    /// <summary>The first that fits is shown.</summary>
    private readonly List<ProviderPrompt> m_prompts = [];

    protected override void OnActivated()
    {
        var prompt = m_prompts.Find(prompt => LoginClient.Instance.IsLoggedIn(prompt.ProviderID));
        m_promptField.Owner.IsActive = prompt is not null;
        m_promptField.SetText(prompt?.PromptText);
    }

    public sealed record ProviderPrompt(AuthenProvider ProviderID, LocalizationText PromptText)
    {
        /// <summary>As a layout writes it: the provider and the text's key, with a blank between.</summary>
        public static ProviderPrompt? Parse(string text) =>
            text.Split(' ') is [var name, var key] && Enum.TryParse(name, out AuthenProvider provider) ? new(provider, key) : null;
    }
}

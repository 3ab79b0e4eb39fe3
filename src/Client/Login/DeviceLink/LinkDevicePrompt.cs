namespace MORV.Client;

/// <summary>A hint that depends on the login provider with which the player is signed in.</summary>
public sealed class LinkDevicePrompt : Component
{
    [FromLayout] private readonly Label m_promptField = null!;

    /// <summary>The possible hints. The first one whose provider is signed in is shown.</summary>
    [FromLayout] private readonly List<ProviderPrompt> m_prompts = [];

    protected override void OnActivated()
    {
        var prompt = m_prompts.Find(prompt => LoginClient.Instance.IsLoggedIn(prompt.ProviderID));
        m_promptField.Owner.IsActive = prompt is not null;
        m_promptField.SetText(prompt?.PromptText);
    }

    public sealed record ProviderPrompt(AuthenProvider ProviderID, LocalizationText PromptText)
    {
        /// <summary>Parses a hint as written in a layout: the provider and the text's key, separated by a space.</summary>
        public static ProviderPrompt? Parse(string text) =>
            text.Split(' ') is [var name, var key] && Enum.TryParse(name, out AuthenProvider provider) ? new(provider, key) : null;
    }
}

namespace MORV.Client;

/// <summary>The settings for links in texts that lead to a place in the game.</summary>
[CreateETLObjectType("deeplinksettings")]
public sealed class DeeplinkSettings : TemplateObject
{
    private readonly DeeplinkHandlerList m_deeplinkHandlers = [];

    public DeeplinkHandlerList DeeplinkHandlers => m_deeplinkHandlers;
}

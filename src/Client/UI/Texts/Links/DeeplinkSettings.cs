namespace MORV.Client;

/// <summary>The links in the game's texts that lead into the game itself.</summary>
[CreateETLObjectType("deeplinksettings")]
public sealed class DeeplinkSettings : TemplateObject
{
    private readonly DeeplinkHandlerList m_deeplinkHandlers = [];

    public DeeplinkHandlerList DeeplinkHandlers => m_deeplinkHandlers;
}

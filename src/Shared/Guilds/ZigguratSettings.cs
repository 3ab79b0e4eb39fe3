namespace MORV.Shared;

/// <summary>The tuning of the guilds' event, in which they climb from stage to stage.</summary>
public sealed class ZigguratSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/ziggurat");

    // What the guild's chat says of it.
    public LocalizationText m_startChatMessage = new();
    public LocalizationText m_stageCompleteChatMessage = new();
    public LocalizationText m_completeChatMessage = new();

    // The letters that its players get. The service sends them by name; these are their words.
    public LocalizationText m_stageCompleteActivitySubject = new();
    public LocalizationText m_stageCompleteActivityBody = new();
    public LocalizationText m_completeActivitySubject = new();
    public LocalizationText m_completeActivityBody = new();
    public LocalizationText m_highestDmaageActivitySubject = new();
    public LocalizationText m_highestDmaageActivityBody = new();
}

using Platform.Chat;

namespace MORV.Client;

// Private messages that begin with a tag, such as "[TAG=gift] ", which says what they are for.
public sealed partial class MORVChatManager
{
    public const string TAG_START = "[TAG=", TAG_END = "]";

    [PublicAPI]
    public void SendPrivateMessageWithTag(string playerID, string tag, string message) =>
        SendMessageToPlayer(playerID, $"{TAG_START}{tag}{TAG_END} {message}");

    [PublicAPI]
    public void GetPrivateMessagesWithTag(string tag, List<Message> list)
    {
        GetMessagesForChannel("", list);
        list.RemoveAll(message => !message.Text.StartsWith(TAG_START + tag + TAG_END, StringComparison.Ordinal) || tag.Contains(TAG_END));
    }

    [PublicAPI]
    public void GetPrivateMessagesWithNoTag(List<Message> list)
    {
        GetMessagesForChannel("", list);
        list.RemoveAll(message => message.Text.StartsWith(TAG_START, StringComparison.Ordinal));
    }

    /// <returns>The text after the tag, including the space that follows it.</returns>
    [PublicAPI]
    public string RemoveTag(string text) => text[(text.IndexOf(TAG_END, StringComparison.Ordinal) + 1)..];
}

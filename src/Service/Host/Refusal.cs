using System.Diagnostics.CodeAnalysis;

namespace MORV.Service;

/// <summary>Ends a call: its status alone is sent, and all that it has changed so far is forgotten.</summary>
internal sealed class Refusal(PlayerDataResponseStatus status) : Exception($"refused with {status}")
{
    public PlayerDataResponseStatus Status => status;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, PlayerDataResponseStatus status)
    {
        if (!allowed)
            throw new Refusal(status);
    }

    /// <summary>For rules that answer with a status.</summary>
    public static void IfError(PlayerDataResponseStatus status) => Unless(!status.IsRefusal(), status);
}

namespace MORV.Client;

/// <summary>The places on a dialogue's stage, from left to right. Several can be combined.</summary>
[Flags]
public enum DialogueSpeakerID
{
    None = 0,
    SpeakerA = 1,
    SpeakerB = 2,
    SpeakerC = 4,
    SpeakerD = 8,
    SpeakerE = 16,
}

public static class DialogueSpeakerID_Extension
{
    /// <summary>In the order in which they are processed.</summary>
    private static readonly DialogueSpeakerID[] sm_all =
    [
        DialogueSpeakerID.SpeakerA, DialogueSpeakerID.SpeakerB, DialogueSpeakerID.SpeakerC, DialogueSpeakerID.SpeakerD,
        DialogueSpeakerID.SpeakerE,
    ];

    extension(DialogueSpeakerID)
    {
        public static IReadOnlyList<DialogueSpeakerID> All => sm_all;
    }

    /// <summary>Returns the index of the place, or -1 if this isn't exactly one place.</summary>
    public static int Slot(this DialogueSpeakerID position) => Array.IndexOf(sm_all, position);

    /// <summary>Returns false for None.</summary>
    public static bool Holds(this DialogueSpeakerID positions, DialogueSpeakerID position) => (positions & position) != 0;
}

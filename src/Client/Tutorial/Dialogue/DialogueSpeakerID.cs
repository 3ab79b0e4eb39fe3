namespace MORV.Client;

/// <summary>The places on a dialogue's stage, from the left to the right; or several of them.</summary>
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
    /// <summary>In the order in which all of them are dealt with.</summary>
    private static readonly DialogueSpeakerID[] sm_all =
    [
        DialogueSpeakerID.SpeakerA, DialogueSpeakerID.SpeakerB, DialogueSpeakerID.SpeakerC, DialogueSpeakerID.SpeakerD,
        DialogueSpeakerID.SpeakerE,
    ];

    extension(DialogueSpeakerID)
    {
        public static IReadOnlyList<DialogueSpeakerID> All => sm_all;
    }

    /// <summary>Counted from 0; -1: this isn't exactly one place.</summary>
    public static int Slot(this DialogueSpeakerID position) => Array.IndexOf(sm_all, position);

    /// <summary>Also false for none.</summary>
    public static bool Holds(this DialogueSpeakerID positions, DialogueSpeakerID position) => (positions & position) != 0;
}

namespace MORV.Shared;

/// <summary>Asks whether the game's copy of the league data is up to date.</summary>
public sealed class VerifyPvPVersionRequestMessage(int clientPvPVersion)
{
    public VerifyPvPVersionRequestMessage() : this(0) { }

    public int ClientPvPVersion { get; set; } = clientPvPVersion;
}

public sealed class VerifyPvPVersionResponseMessage : PvPResponse
{
    /// <summary>Replaces the game's copy, or null if that is up to date.</summary>
    public PvPSaveData? NewPvPData { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NewPvPData is not null)
            session.AddSaveData(NewPvPData);
        base.Apply(session, call);
    }
}

namespace MORV.Shared;

/// <summary>A single poll in a batch.</summary>
public sealed class PollRequestMessage(string function, object? data = null)
{
    private PollRequestMessage() : this("") { }

    public string Function { get; set; } = function;

    /// <summary>Null for functions without parameters.</summary>
    public object? Data { get; set; } = data;

    [PublicAPI]
    public void SetData(Func<object?>? dataProvider) => Data = dataProvider?.Invoke();
}

/// <summary>All polls that are due at the same time.</summary>
public sealed class PollGroupRequestMessage
{
    public List<PollRequestMessage> Messages { get; set; } = [];
}

public enum PollingResponseStatus { None, EmptyRequest, DataLoadFail, NoGameSession, OutOfDateRequest, SaveError }

/// <summary>The responses to a batch of polls, and the features that the service has enabled.</summary>
public sealed class PollGroupResponseMessage : IResponseMessage, IRefusable
{
    public PollingResponseStatus Status { get; set; }

    /// <summary>In the order of the requests; null for a function that the service doesn't know.</summary>
    public List<object?> PollingResponseObjects { get; set; } = [];

    public bool PvPEnabled { get; set; }
    public bool TowerEnabled { get; set; }
    public bool BountyBoardsEnabled { get; set; }
    public bool LootLagoonEnabled { get; set; }
    public bool TwilightHallsEnabled { get; set; }
    public bool TieredSpenderNew { get; set; }
    public bool TieredSpenderA { get; set; }
    public bool TieredSpenderB { get; set; }
    public bool TieredSpenderC { get; set; }
    public bool CombatValidationEnabled { get; set; }
    public bool RejectValidationFailures { get; set; }
    public bool BuildAnOfferValidationEnabled { get; set; }
    public bool FactionStrongholdsEnabled { get; set; }
    public bool TournamentsEnabled { get; set; }

    Enum? IRefusable.RefusedWith => Status == PollingResponseStatus.None ? null : Status;

    void IRefusable.Refuse(Enum code) => Status = code switch
    {
        PollingResponseStatus own => own,
        PlayerDataResponseStatus.OutOfDateRequest => PollingResponseStatus.OutOfDateRequest,
        PlayerDataResponseStatus.NoGameSession => PollingResponseStatus.NoGameSession,
        _ => PollingResponseStatus.EmptyRequest,
    };
}

namespace MORV.Service;

/// <summary>What the code of one call works with: who asks, their session, and the changes that go into the answer.</summary>
public sealed partial class Call
{
    private readonly ServiceOptions m_options;
    private PlayerChanges? m_changes;

    internal Call(GameSession session, ServiceOptions options) => (Session, m_options) = (session, options);

    /// <summary>Made for this call from the stored containers. All that it holds at the end is stored.</summary>
    public GameSession Session { get; }

    /// <summary>Applies each change to the session at once; the answer gets them when the call's method has returned.</summary>
    public PlayerChanges Changes => m_changes ??= new(Session);

    /// <summary>The id of the player's handle.</summary>
    public string PlayerID => Session.Standing.PlayerHandleID;

    /// <summary>Stands still during the call.</summary>
    public DateTime UtcNow => Session.UtcNow;

    /// <summary>The service's own, for the developer's calls that move it.</summary>
    public ServiceClock Clock => m_options.Clock;

    /// <summary>The service was started with the developer switch.</summary>
    public bool IsDeveloper => m_options.Developer;

    public RNGContainer RNG => Session.RNG;

    /// <summary>Runs a call or a poll function, with changes of its own.</summary>
    /// <exception cref="Refusal">Also when the method returns a status.</exception>
    internal object? Run(Handler handler, object? request)
    {
        Refusal.Unless(handler.RequestType?.IsInstanceOfType(request) ?? true, PlayerDataResponseStatus.InvalidRequest);
        m_changes = null;

        // What has grown back by now may be spent, and only such an answer can tell the client of it.
        if (handler.AnswerType.IsAssignableTo(typeof(InventoryModifyingResponseMessage)))
            Changes.RefreshRegenerating();
        var answer = handler.Invoke(this, request);
        if (answer is PlayerDataResponseMessage message)
            Refusal.IfError(message.Status);
        if (answer is InventoryModifyingResponseMessage modifying)
            Changes.WriteInto(modifying);
        return answer;
    }
}

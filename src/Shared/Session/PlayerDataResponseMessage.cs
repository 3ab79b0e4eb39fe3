namespace MORV.Shared;

/// <summary>An answer of the game service.</summary>
public interface IResponseMessage;

/// <summary>An answer that says only whether the call succeeded.</summary>
[Tagged]
public class PlayerDataResponseMessage : IResponseMessage
{
    public PlayerDataResponseStatus Status { get; set; }
}

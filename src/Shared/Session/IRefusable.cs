namespace MORV.Shared;

/// <summary>A response that can refuse a call with its own type of error code. It needs a parameterless constructor.</summary>
public interface IRefusable
{
    /// <summary>The error code, or null if the call has succeeded. The service discards all changes of a refused call.</summary>
    Enum? RefusedWith { get; }

    /// <param name="code">
    /// Either one of the response's own codes, or a <see cref="PlayerDataResponseStatus"/> for an error that can occur in any call, such as
    /// an unreadable request or insufficient currency. The response converts it into the closest code of its own.
    /// </param>
    void Refuse(Enum code);
}

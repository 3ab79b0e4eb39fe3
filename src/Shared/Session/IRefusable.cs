namespace MORV.Shared;

/// <summary>An answer that can say no, with a code of its own kind. It needs a constructor without parameters.</summary>
public interface IRefusable
{
    /// <summary>Null: the call has succeeded. Otherwise the service keeps nothing of it.</summary>
    Enum? RefusedWith { get; }

    /// <param name="code">
    /// One of its own kind, or a <see cref="PlayerDataResponseStatus"/> from what all calls share (an unreadable request, a price
    /// that can't be paid), for which it takes the nearest of its own.
    /// </param>
    void Refuse(Enum code);
}

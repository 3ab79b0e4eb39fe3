using System.Diagnostics.CodeAnalysis;

namespace MORV.Service;

/// <summary>Ends a call. Only its code is sent, and all changes made so far are discarded.</summary>
/// <param name="code">A <see cref="PlayerDataResponseStatus"/>, or one of the area's own codes: see <see cref="IRefusable"/>.</param>
/// <param name="answer">Sent instead of an empty response, if the code alone isn't enough.</param>
internal sealed class Refusal(Enum code, IRefusable? answer = null) : Exception($"refused with {code}")
{
    public Enum Code => code;

    public static void Unless<TCode>([DoesNotReturnIf(false)] bool allowed, TCode code) where TCode : struct, Enum
    {
        if (!allowed)
            throw new Refusal(code);
    }

    /// <summary>For rules that return a status.</summary>
    public static void IfError(PlayerDataResponseStatus status) => Unless(!status.IsRefusal(), status);

    /// <summary>Returns the response: by default an empty one of this type with the code, or a plain status if the type can't contain it.</summary>
    public IRefusable AnswerAs(Type answerType)
    {
        if (answer is not null)
            return answer;
        var empty = answerType.IsAssignableTo(typeof(IRefusable))
            ? (IRefusable)Activator.CreateInstance(answerType, nonPublic: true)!
            : new PlayerDataResponseMessage();
        empty.Refuse(code);
        return empty;
    }
}

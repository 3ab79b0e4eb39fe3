using System.Diagnostics.CodeAnalysis;

namespace MORV.Service;

/// <summary>Ends a call: its code alone is sent, and all that it has changed so far is forgotten.</summary>
/// <param name="code">A <see cref="PlayerDataResponseStatus"/>, or one of the area's own: see <see cref="IRefusable"/>.</param>
/// <param name="answer">Is sent in place of an empty one, where the code alone says too little.</param>
internal sealed class Refusal(Enum code, IRefusable? answer = null) : Exception($"refused with {code}")
{
    public Enum Code => code;

    public static void Unless<TCode>([DoesNotReturnIf(false)] bool allowed, TCode code) where TCode : struct, Enum
    {
        if (!allowed)
            throw new Refusal(code);
    }

    /// <summary>For rules that answer with a status.</summary>
    public static void IfError(PlayerDataResponseStatus status) => Unless(!status.IsRefusal(), status);

    /// <summary>Without one of its own, an empty answer of the class, with the code. A class that can't refuse gives way to the plain status.</summary>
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

using System.Diagnostics.CodeAnalysis;

namespace MORV.Service;

/// <summary>Ends a call: its code alone is sent, and all that it has changed so far is forgotten.</summary>
/// <param name="code">A <see cref="PlayerDataResponseStatus"/>, or one of the area's own: see <see cref="IRefusable"/>.</param>
internal sealed class Refusal(Enum code) : Exception($"refused with {code}")
{
    public Enum Code => code;

    public static void Unless<TCode>([DoesNotReturnIf(false)] bool allowed, TCode code) where TCode : struct, Enum
    {
        if (!allowed)
            throw new Refusal(code);
    }

    /// <summary>For rules that answer with a status.</summary>
    public static void IfError(PlayerDataResponseStatus status) => Unless(!status.IsRefusal(), status);

    /// <summary>An empty answer of the class, with the code. A class that can't refuse gives way to the plain status.</summary>
    public IRefusable AnswerAs(Type answerType)
    {
        var answer = answerType.IsAssignableTo(typeof(IRefusable))
            ? (IRefusable)Activator.CreateInstance(answerType, nonPublic: true)!
            : new PlayerDataResponseMessage();
        answer.Refuse(code);
        return answer;
    }
}

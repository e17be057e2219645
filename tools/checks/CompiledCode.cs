using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Tideward.Tools;

/// <summary>The numbers and the words in the compiled methods of the engine and the game, in arrays and switches too.</summary>
internal static class CompiledCode
{
    private const BindingFlags Members =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private const int FieldToken = 4;

    /// <summary>Instructions of two bytes begin with this one.</summary>
    private const byte Prefix = 0xFE;

    private static readonly Dictionary<int, OpCode> Codes = typeof(OpCodes).GetFields()
        .Select(field => field.GetValue(null)).OfType<OpCode>().ToDictionary(code => (int)(ushort)code.Value);

    /// <summary>
    /// Each with the class that a person wrote, the method as the compiler named it, and for words the call that takes them in
    /// the end, over whatever puts them together. A key that something is looked up by has no taker.
    /// </summary>
    public static IEnumerable<(Type Type, string User, object Value, MethodBase? Taker)> Constants() =>
        from floor in new[] { typeof(World), typeof(DatasManager), typeof(Battles.Flow.Battle), typeof(Features.Main.Door) }
        from type in floor.Assembly.GetTypes()
        from method in type.GetMethods(Members).Concat<MethodBase>(type.GetConstructors(Members))
        from found in In(method)
        let home = HomeOf(type)
        select (home, $"{home.Name}.{method.Name}", found.Value, found.Taker);

    /// <summary>Closures and routines become classes inside the one that has them.</summary>
    private static Type HomeOf(Type type) =>
        type.DeclaringType is { } outer && type.IsDefined(typeof(CompilerGeneratedAttribute)) ? HomeOf(outer) : type;

    private static IEnumerable<(object Value, MethodBase? Taker)> In(MethodBase method)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        List<string> words = [];
        string? last = null;
        for (var at = 0; at < body.Length;)
        {
            var code = Codes[body[at] == Prefix ? Prefix << 8 | body[at + 1] : body[at]];
            at += code.Size;
            if (code == OpCodes.Ldc_I4)
                yield return (BitConverter.ToInt32(body, at), null);
            else if (code == OpCodes.Ldstr)
                words.Add(last = method.Module.ResolveString(BitConverter.ToInt32(body, at)));
            else if (code == OpCodes.Ldtoken && BlockAt(method, BitConverter.ToInt32(body, at)) is { } block)
                foreach (var number in NumbersIn(block))
                    yield return (number, null);
            else if (code == OpCodes.Ret || code == OpCodes.Throw)
            {
                foreach (var each in words)
                    yield return (each, null);
                words.Clear();
            }
            else if (words.Count > 0 && CallAt(method, code, body, at) is { } call)
            {
                if (last is not null && IsLookUp(call))
                {
                    words.Remove(last);
                    yield return (last, null);
                }

                last = null;
                if (IsTaker(call))
                {
                    foreach (var each in words)
                        yield return (each, call);
                    words.Clear();
                }
            }

            at += SizeOf(code, body, at);
        }
    }

    private static MethodInfo? CallAt(MethodBase method, OpCode code, byte[] body, int at) =>
        code.OperandType == OperandType.InlineMethod
            ? method.Module.ResolveMethod(
                BitConverter.ToInt32(body, at), method.DeclaringType!.GetGenericArguments(), ArgumentsOf(method)) as MethodInfo
            : null;

    /// <summary>It asks for words of its own, or compares some, and gives something back.</summary>
    private static bool IsLookUp(MethodInfo call) =>
        (call.DeclaringType == typeof(string) && call.ReturnType == typeof(bool))
        || (call.ReturnType != typeof(void) && call.DeclaringType?.Namespace?.StartsWith(nameof(Tideward)) == true
            && Array.Exists(call.GetParameters(), asked => asked.ParameterType == typeof(string)));

    /// <summary>A call that returns nothing has the last word, unless it only adds to an interpolated string.</summary>
    private static bool IsTaker(MethodInfo call) =>
        call.ReturnType == typeof(void) && call.DeclaringType != typeof(DefaultInterpolatedStringHandler);

    private static Type[] ArgumentsOf(MethodBase method) => method is MethodInfo { IsGenericMethod: true } generic
        ? generic.GetGenericArguments()
        : [];

    /// <summary>The compiler keeps an array of constants as a block of bytes, and names it by a field.</summary>
    private static FieldInfo? BlockAt(MethodBase method, int token) =>
        token >> 24 == FieldToken && method.Module.ResolveField(token) is { IsStatic: true } field ? field : null;

    private static int[] NumbersIn(FieldInfo data)
    {
        if (data.FieldType.StructLayoutAttribute?.Size is not { } size || size % sizeof(int) != 0)
            return [];
        var numbers = new int[size / sizeof(int)];
        RuntimeHelpers.InitializeArray(numbers, data.FieldHandle);
        return numbers;
    }

    private static int SizeOf(OpCode code, byte[] body, int at) => code.OperandType switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
        _ => 4,
    };
}

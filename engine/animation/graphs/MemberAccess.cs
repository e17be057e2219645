/*
 * Gives animation code one way to read and write members of different types, as a Vector4. Of
 * makes one accessor per member and keeps it; the accessor holds no owner, so all objects with
 * that member can share it. Typed compiles a getter and a setter at run time and converts between
 * the member's type and the four numbers.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Tideward.Engine.Animation;

/// <summary>Reads and writes a public field or property as up to four numbers, without boxing.</summary>
internal abstract class MemberAccess
{
    private static readonly Dictionary<Member, MemberAccess> Known = [];

    private static readonly Type[] Animatable =
    [
        typeof(float), typeof(int), typeof(bool), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Color), typeof(Rect),
    ];

    /// <summary>A switch jumps from key to key instead of blending.</summary>
    public abstract bool IsSwitch { get; }

    public static bool CanAnimate(Member member) => Animatable.Contains(member.Type);

    /// <summary>
    /// Does not check the type itself. PropertyPath.Read asks CanAnimate first, and Typed relies on
    /// that: a type larger than a Vector4 would be copied past its end.
    /// </summary>
    public static MemberAccess Of(Member member)
    {
        if (Known.TryGetValue(member, out var access))
            return access;
        var typed = typeof(Typed<>).MakeGenericType(member.Type);
        return Known[member] = (MemberAccess)Activator.CreateInstance(typed, member.Info)!;
    }

    public abstract Vector4 Read(object owner);

    public abstract void Write(object owner, Vector4 value);

    private sealed class Typed<T>(MemberInfo member) : MemberAccess
        where T : struct
    {
        private readonly Func<object, T> get = Emit<Func<object, T>>(member, writes: false);
        private readonly Action<object, T> set = Emit<Action<object, T>>(member, writes: true);

        public override bool IsSwitch => typeof(T) == typeof(bool);

        // Apart from bool and int, every animatable type is one to four floats in a row.
        public override Vector4 Read(object owner)
        {
            var value = get(owner);
            var numbers = Vector4.Zero;
            // Lays the value over the first floats and leaves the rest 0: a Vector2 of (3, 4)
            // gives (3, 4, 0, 0). For bool and int these bits mean nothing as floats, so the
            // switch below fills all four numbers with the converted value instead.
            Unsafe.As<Vector4, T>(ref numbers) = value;
            return value switch
            {
                bool flag => new Vector4(flag ? 1 : 0),
                int whole => new Vector4(whole),
                _ => numbers,
            };
        }

        /// <summary>
        /// Only the branch that matches T runs, so the sizes agree in each cast. A blended 2.6 is
        /// written to an int as 3, and a bool is true for anything but 0.
        /// </summary>
        public override void Write(object owner, Vector4 value) => set(owner, default(T) switch
        {
            bool => Unsafe.BitCast<bool, T>(value.X != 0),
            int => Unsafe.BitCast<int, T>((int)MathF.Round(value.X)),
            _ => Unsafe.As<Vector4, T>(ref value),
        });

        private static TDelegate Emit<TDelegate>(MemberInfo member, bool writes)
            where TDelegate : Delegate
        {
            var method = writes
                ? new DynamicMethod(member.Name, null, [typeof(object), typeof(T)], restrictedSkipVisibility: true)
                : new DynamicMethod(member.Name, typeof(T), [typeof(object)], restrictedSkipVisibility: true);
            var code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            // The delegates take a plain object, so the cast to the declaring class comes first;
            // it also accepts derived classes and throws for a foreign owner.
            code.Emit(OpCodes.Castclass, member.DeclaringType!);
            if (writes)
                code.Emit(OpCodes.Ldarg_1);

            if (member is PropertyInfo property)
            {
                // A virtual call, so that an overridden property runs the override of the owner's
                // class.
                code.Emit(OpCodes.Callvirt, writes ? property.SetMethod! : property.GetMethod!);
            }
            else
            {
                code.Emit(writes ? OpCodes.Stfld : OpCodes.Ldfld, (FieldInfo)member);
            }

            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<TDelegate>();
        }
    }
}

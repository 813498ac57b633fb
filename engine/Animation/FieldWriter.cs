/*
 * Find resolves a field name to a RigValue that sets one number on a live object, or to null where
 * nothing fits. Component fields go through Setter, which keeps one compiled delegate for each
 * type and field in s_known, so reflection and compiling are paid for at the first request and
 * later writes only run the delegate.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Quarry.Engine.Animation;

/// <summary>Writes numbers into authored fields of components without boxing them.</summary>
internal static class FieldWriter
{
    /// <summary>
    /// Null is kept too, so a field that can't be written isn't searched for again.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), Action<object, float>?> s_known = new();

    /// <param name="field">"active", or "Component.field", with ".x" or the like for a part of a vector or colour.</param>
    public static RigValue? Find(SceneObject target, string field)
    {
        if (field == "active") return new RigValue(v => target.SetActive(v > 0.5f));
        // Only the first dot parts: "Panel.Tint.x" gives "Panel" and "Tint.x".
        var parts = field.Split('.', 2);
        if (parts.Length < 2) return null;
        foreach (var component in target.Components)
        {
            if (component.GetType().Name != parts[0] || Setter(component.GetType(), parts[1]) is not { } set) continue;
            return new RigValue(v =>
            {
                // The delegate may outlive its component, so each write checks.
                if (!component.IsDestroyed) set(component, v);
            });
        }
        return null;
    }

    private static Action<object, float>? Setter(Type type, string field) =>
        s_known.GetOrAdd((type, field), static key => Compile(key.Item1, key.Item2));

    private static Action<object, float>? Compile(Type type, string field)
    {
        var parts = field.Split('.');
        var member = AuthoredMember.Of(type).FirstOrDefault(m => m.Name == parts[0]);
        if (member == null) return null;
        var (target, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(float)));
        var access = Expression.MakeMemberAccess(Expression.Convert(target, member.Member.DeclaringType!), member.Member);
        if (parts.Length == 1)
        {
            // Conversion to int cuts the fraction off, so 2.9 becomes 2; a bool is set above 0.5.
            // Other types give null.
            Expression? converted =
                member.Type == typeof(float) ? value :
                member.Type == typeof(int) ? Expression.Convert(value, typeof(int)) :
                member.Type == typeof(bool) ? Expression.GreaterThan(value, Expression.Constant(0.5f)) : null;
            return converted == null ? null : Expression.Lambda<Action<object, float>>(Expression.Assign(access, converted), target, value).Compile();
        }
        // Vectors and colours are copied out, changed and put back.
        var name = PartName(member.Type, parts[1]);
        var part = member.Type.GetMembers().FirstOrDefault(m =>
            m is FieldInfo or PropertyInfo { CanWrite: true } && string.Equals(m.Name, name, StringComparison.OrdinalIgnoreCase));
        // For a reference type the copy would be the same object, so only value types are taken.
        if (part == null || !member.Type.IsValueType) return null;
        var copy = Expression.Variable(member.Type);
        var inCopy = Expression.MakeMemberAccess(copy, part);
        if (inCopy.Type != typeof(float)) return null;
        var body = Expression.Block([copy], Expression.Assign(copy, access), Expression.Assign(inCopy, value), Expression.Assign(access, copy));
        return Expression.Lambda<Action<object, float>>(body, target, value).Compile();
    }

    /// <summary>
    /// ToCurves names parts x, y, z and w, which for a colour stand for r, g, b and a; "z" becomes
    /// "b". Other names pass unchanged.
    /// </summary>
    private static string PartName(Type type, string part) =>
        type == typeof(Drawing.Color) && "xyzw".IndexOf(part, StringComparison.Ordinal) is >= 0 and var i ? "rgba"[i].ToString() : part;
}

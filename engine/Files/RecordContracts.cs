using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Quarry.Engine.Files;

/// <summary>
/// How JSON fills records and reads them. The library's own way compiles code for every member, which takes longer than
/// reading all configs.
/// </summary>
public class RecordContracts : DefaultContractResolver
{
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        member.DeclaringType!.IsValueType ? base.CreateMemberValueProvider(member) : new MemberAccess(member);

    protected override JsonObjectContract CreateObjectContract(Type type)
    {
        var contract = base.CreateObjectContract(type);
        if (contract.DefaultCreator != null) contract.DefaultCreator = () => Activator.CreateInstance(type, nonPublic: true)!;
        return contract;
    }

    private sealed class MemberAccess(MemberInfo member) : IValueProvider
    {
        private Func<object, object?>? m_get;
        private Action<object, object?>? m_set;

        public object? GetValue(object target) =>
            (m_get ??= member is FieldInfo field ? field.GetValue : PropertyAccess.Getter((PropertyInfo)member))(target);

        public void SetValue(object target, object? value) =>
            (m_set ??= member is FieldInfo field ? field.SetValue : PropertyAccess.Setter((PropertyInfo)member))(target, value);
    }
}

/*
 * Turns the XML text of one content file into objects, components or a data asset. ReadScene,
 * ReadTemplate and ReadData each parse the text, walk down its elements and end with Finish. Plain
 * values and assets are set during the walk, while references to ids and checks of calls wait in a
 * queue, since they may need something further down. Ids and queue belong to the instance and the
 * ids are never cleared, so a reader serves a single file. Text without a usable top element
 * throws a ContentException; other mistakes go through Mistake to Report, and reading goes on.
 */
using System.Collections;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Quarry.Engine;

/// <summary>What a scene file holds, not yet part of any scene.</summary>
public sealed record SceneContent(string Name, List<SceneObject> Roots);

/// <summary>
/// Reads scenes, templates and data assets. First every object and component exists with its plain values, then
/// references between them are filled in. Mistakes go to <see cref="Report"/>; what is right around them is kept.
/// </summary>
public sealed class SceneReader
{
    /// <summary>
    /// Goes into each mistake, and its last part names a scene that has no name of its own.
    /// </summary>
    private readonly string m_file;
    /// <summary>
    /// Only ids given in this file. Those inside a used template stay in the TemplateIds of its
    /// clone and are reached with a dotted id.
    /// </summary>
    private readonly Dictionary<string, SceneObject> m_ids = [];
    /// <summary>
    /// Setters of references and checks of calls, which Finish runs in the order they were queued.
    /// A call's check relies on that order, as it must come after the setter of the call's target.
    /// </summary>
    private readonly List<Action> m_references = [];

    public SceneReader(string file)
    {
        m_file = file;
    }

    /// <summary>Fetches an asset that a file refers to; null when there is none.</summary>
    public static Func<string, Type, object?> LoadAsset { get; set; } = (_, _) => null;

    /// <summary>Other attributes that objects may carry, by name; makes or changes the object's transform.</summary>
    public static Dictionary<string, Action<SceneObject, string>> ObjectAttributes { get; } = [];

    /// <summary>Makes the transform of an object that carries a certain attribute, such as "rect".</summary>
    public static Dictionary<string, Func<Transform>> Transforms { get; } = [];

    /// <summary>Hears of every mistake in any file. By default it is logged; the content check collects them instead.</summary>
    public static Action<ContentException> OnMistake { get; set; } = LogMistake;

    /// <summary>
    /// Looks up OnMistake at each report, not when the reader is made, so a handler that is swapped
    /// in later is used at once.
    /// </summary>
    public Action<ContentException> Report { get; init; } = e => OnMistake(e);

    /// <summary>
    /// An object that can't be made is reported and left out, and the scene keeps the others. A
    /// template throws in that case, as it would have nothing to return.
    /// </summary>
    public SceneContent ReadScene(string text)
    {
        var root = Parse(text, "scene");
        ReportStrange(root, "name");
        var scene = new SceneContent((string?)root.Attribute("name") ?? Path.GetFileNameWithoutExtension(m_file), []);
        foreach (var element in root.Elements())
        {
            if (ReadObject(element, null) is { } made) scene.Roots.Add(made);
        }
        Finish();
        return scene;
    }

    public SceneObject ReadTemplate(string text)
    {
        var root = Parse(text, "template");
        ReportStrange(root);
        var first = root.Elements().FirstOrDefault() ?? throw ContentException.At(m_file, root, "A template needs an object.");
        // The further objects are reported but not read; the first one still makes the template.
        if (first.ElementsAfterSelf().Any()) Mistake(first.ElementsAfterSelf().First(), "A template has exactly one object at its top.");
        var made = ReadObject(first, null) ?? throw ContentException.At(m_file, first, "The template has no object.");
        if (m_ids.Count > 0 && made.GetComponent<TemplateIds>() == null) made.AddComponent<TemplateIds>();
        Finish();
        if (made.GetComponent<TemplateIds>() is { } ids)
        {
            // If the top object is itself a clone, it may bring a TemplateIds with entries of the
            // inner template. These stay, and the ids of this file join them or replace equal
            // ones.
            foreach (var (id, target) in m_ids) ids.Objects[id] = target;
        }
        return made;
    }

    public DataAsset ReadData(string text, Type wanted)
    {
        var root = Parse(text, null);
        // A class that is registered but doesn't fit the wanted type counts as missing too.
        var type = ClassRegistry.Find(root.Name.LocalName, wanted)
            ?? throw ContentException.At(m_file, root, $"There is no {wanted.Name} called {root.Name.LocalName}.");
        // Only the packer reads these attributes.
        foreach (var name in (string[])["address", "labels"]) root.Attribute(name)?.Remove();
        var made = (DataAsset)Activator.CreateInstance(type)!;
        FillMembers(made, root);
        Finish();
        return made;
    }

    private XElement Parse(string text, string? name)
    {
        try
        {
            // Files can come from a server: no outside entities, no definitions.
            using var reader = XmlReader.Create(new StringReader(text),
                new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            var root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
            return name == null || root.Name.LocalName == name ? root : throw ContentException.At(m_file, root, $"This should be a <{name}>.");
        }
        catch (XmlException e)
        {
            // There is no element to point at yet, so the line comes from the XML reader's own
            // exception.
            throw new ContentException(m_file, e.LineNumber, e.Message);
        }
    }

    /// <summary>True for attributes of a file's top element that only the packer reads.</summary>
    private static bool IsForPacker(XAttribute attribute) => attribute.Parent!.Parent == null && attribute.Name.LocalName is ("address" or "labels");

    private void ReportStrange(XElement top, string? known = null)
    {
        foreach (var attribute in top.Attributes())
        {
            // When no name is known, the comparison with null is true for each attribute, so the
            // top of a template may carry only what the packer reads.
            if (attribute.Name != known && !IsForPacker(attribute))
                Mistake(attribute, $"A <{top.Name.LocalName}> has no \"{attribute.Name.LocalName}\".");
        }
    }

    private void Finish()
    {
        // None of these actions may queue another one: changing the list during the loop would
        // throw.
        foreach (var fill in m_references) fill();
        m_references.Clear();
    }

    /// <summary>
    /// Returns null only after the mistake was reported, so callers just skip the object.
    /// </summary>
    private SceneObject? ReadObject(XElement element, Transform? parent)
    {
        SceneObject made;
        switch (element.Name.LocalName)
        {
            case "object":
                // The first registered name that the element carries as an attribute decides the
                // transform. If none matches, the default pair has a null Value, and null is
                // passed on. The loop below meets the same attribute again, so ObjectAttributes
                // must know it too, or it is reported as a mistake.
                var transform = Transforms.FirstOrDefault(t => element.Attribute(t.Key) != null).Value?.Invoke();
                made = SceneObject.CreateTemplate((string?)element.Attribute("name") ?? "Object", transform);
                break;
            case "use":
                if (FindTemplate(element) is not { } template) return null;
                made = Cloning.CloneTemplate(template);
                if (element.Attribute("name") is { } name) made.Name = name.Value;
                break;
            default:
                Mistake(element, $"<{element.Name.LocalName}> can't stand here; objects are <object> or <use>.");
                return null;
        }
        // Comes before the attributes, so that position, rotation and scale are written as local
        // values under the final parent.
        if (parent != null) made.Transform.SetParent(parent, keepWorld: false);
        // Attributes apply in the order they are written, so of yaw and rotation on one object the
        // later one wins.
        foreach (var attribute in element.Attributes())
        {
            if (!ReadObjectAttribute(made, attribute)) Mistake(attribute, $"Objects have no \"{attribute.Name.LocalName}\".");
        }
        // Children come after the attributes: a layer given on this element is set before the
        // objects below are made, so that call reaches only what a clone brought along.
        foreach (var child in element.Elements()) ReadPart(made, child, element.Name.LocalName == "use");
        return made;
    }

    /// <summary>
    /// A missing attribute is looked up as an empty address. An asset that isn't a SceneObject
    /// counts as no template, and a FormatException from loading is reported at the element.
    /// </summary>
    private SceneObject? FindTemplate(XElement use)
    {
        var address = (string?)use.Attribute("template") ?? "";
        try
        {
            if (LoadAsset(address, typeof(SceneObject)) is SceneObject template) return template;
            Mistake(use, $"There is no template \"{address}\".");
        }
        catch (FormatException e)
        {
            Mistake(use, e.Message);
        }
        return null;
    }

    /// <summary>
    /// isUse says that the target came out of a template. Only then does "set" change an object
    /// inside it, and only then is an existing component looked for; below a plain object, "set" is
    /// taken for the name of a component.
    /// </summary>
    private void ReadPart(SceneObject target, XElement element, bool isUse)
    {
        var name = element.Name.LocalName;
        if (name is "object" or "use")
        {
            // The result isn't needed, since ReadObject puts the new object under this parent
            // itself.
            ReadObject(element, target.Transform);
            return;
        }
        if (name == "set" && isUse)
        {
            ReadSet(target, element);
            return;
        }
        if (ClassRegistry.Find(name, typeof(Component)) is not { } type)
        {
            Mistake(element, $"There is no component {name}.");
            return;
        }
        // If the template has this component already, its values are changed instead of adding a second one.
        var component = (isUse ? target.GetComponent(type) : null) ?? target.AddComponent(type);
        // Members that the element doesn't mention keep what they have, be it the template's value
        // or the default of the class.
        FillMembers(component, element);
    }

    private void ReadSet(SceneObject template, XElement element)
    {
        var id = (string?)element.Attribute("id") ?? "";
        var target = id.Length == 0 ? template : TemplateIds.Find(template, id);
        if (target == null)
        {
            Mistake(element, $"The template has no object with the id \"{id}\".");
            return;
        }
        foreach (var attribute in element.Attributes())
        {
            // The id has only picked the target, and ReadObjectAttribute would enter it as a new
            // id of this file. Attributes of objects go before members of components: "active"
            // switches the object even if a component has a member of that name.
            if (attribute.Name.LocalName == "id" || ReadObjectAttribute(target, attribute)) continue;
            // The first component with such a member gets the value. To reach a member of the same
            // name on a later component, the author writes that component as a child element.
            var owner = target.Components.FirstOrDefault(c => MemberOf(c, attribute.Name.LocalName) != null);
            if (owner == null) Mistake(attribute, $"Nothing on \"{target.Name}\" has a \"{attribute.Name.LocalName}\".");
            else SetValue(owner, MemberOf(owner, attribute.Name.LocalName)!, attribute.Value, attribute);
        }
        // A nested "set" looks for its id from this target, not from the top of the template.
        foreach (var child in element.Elements()) ReadPart(target, child, isUse: true);
    }

    /// <summary>
    /// Tells whether the name is known, not whether the value was good. For at="1 2" the mistake is
    /// reported here and the result is still true; with false, the caller would report the
    /// attribute again as unknown.
    /// </summary>
    private bool ReadObjectAttribute(SceneObject target, XAttribute attribute)
    {
        var text = attribute.Value;
        try
        {
            switch (attribute.Name.LocalName)
            {
                // FindTemplate has already used "template", so here it only has to be accepted.
                case "name" or "template":
                    if (attribute.Name.LocalName == "name") target.Name = text;
                    return true;
                case "id":
                    // The first object keeps the id, and references go to that one.
                    if (!m_ids.TryAdd(text, target)) Mistake(attribute, $"The id \"{text}\" is used twice.");
                    return true;
                case "at":
                    target.Transform.LocalPosition = (Vector3)ValueParser.Parse(text, typeof(Vector3));
                    return true;
                case "yaw":
                    target.Transform.LocalRotation = Rotations.Yaw(ValueParser.Numbers(text, 1)[0]);
                    return true;
                case "rotation":
                    target.Transform.LocalRotation = (Quaternion)ValueParser.Parse(text, typeof(Quaternion));
                    return true;
                case "scale":
                    // A single number scales all axes alike: "2" gives (2, 2, 2), while "1 2 1" is
                    // read as one number for each axis.
                    target.Transform.LocalScale = text.Trim().Contains(' ')
                        ? (Vector3)ValueParser.Parse(text, typeof(Vector3))
                        : new Vector3(ValueParser.Numbers(text, 1)[0]);
                    return true;
                case "active":
                    target.SetActive((bool)ValueParser.Parse(text, typeof(bool)));
                    return true;
                case "keep":
                    target.KeepOnLoad = (bool)ValueParser.Parse(text, typeof(bool));
                    return true;
                case "layer":
                    var layer = Layers.ByName(text);
                    // Lands in the catch below, which adds the line.
                    if (layer < 0) throw new FormatException($"there is no layer \"{text}\"");
                    target.SetLayerRecursively(layer);
                    return true;
            }
            // Asked after the built-in names, so a registered attribute can't replace one of them.
            if (!ObjectAttributes.TryGetValue(attribute.Name.LocalName, out var read)) return false;
            read(target, text);
        }
        catch (FormatException e)
        {
            Mistake(attribute, e.Message);
        }
        return true;
    }

    /// <summary>
    /// Attributes hold values written as text; child elements hold lists, maps and records. A name
    /// that fits no member is reported, and the others are still filled in.
    /// </summary>
    private void FillMembers(object target, XElement element)
    {
        foreach (var attribute in element.Attributes())
        {
            if (MemberOf(target, attribute.Name.LocalName) is { } member) SetValue(target, member, attribute.Value, attribute);
            else if (!IsForPacker(attribute)) Mistake(attribute, $"{target.GetType().Name} has no field \"{attribute.Name.LocalName}\".");
        }
        foreach (var child in element.Elements())
        {
            // The current value matters only for records, which are changed in place. Lists and
            // maps are built anew and replace what a template or a default had put there.
            if (MemberOf(target, child.Name.LocalName) is { } member) ReadInto(v => member.Set(target, v), member.Get(target), member.Type, child);
            else Mistake(child, $"{target.GetType().Name} has no field \"{child.Name.LocalName}\".");
        }
    }

    private void SetValue(object target, AuthoredMember member, string text, XObject where) =>
        ReadText(v => member.Set(target, v), member.Type, text, where);

    /// <summary>A value written as text: plain, a reference to an object of this file, or the address of an asset.</summary>
    private void ReadText(Action<object?> set, Type type, string text, XObject where)
    {
        try
        {
            // Plain types must be tried first, because their text may start with # as well:
            // "#8FA3B0" for a Color is a colour, not a reference to an id.
            if (ValueParser.Knows(type))
            {
                set(ValueParser.Parse(text, type));
            }
            else if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            {
                var (item, list) = (type.GetGenericArguments()[0], (IList)Activator.CreateInstance(type)!);
                foreach (var part in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                {
                    // Holds the place until the value is known, since a reference is filled in
                    // only by Finish: "#a; #b" starts as two nulls and keeps its order. A value
                    // type needs a real default, as its list refuses null. An item that can't be
                    // read leaves the default: "1; x; 3" gives 1, 0, 3 and a mistake.
                    var place = list.Add(item.IsValueType ? Activator.CreateInstance(item) : null);
                    ReadText(v => list[place] = v, item, part, where);
                }
                set(list);
            }
            else if (text.StartsWith('#'))
            {
                // Must wait, as the object with this id may stand further down in the file.
                m_references.Add(() => Refer(set, type, text[1..], where));
            }
            else if (text.Length > 0)
            {
                // Assets don't depend on the rest of this file, so they are fetched at once. Empty
                // text doesn't get here and leaves the member as it was.
                var asset = LoadAsset(text, type);
                if (asset == null) Mistake(where, $"There is no {type.Name} at \"{text}\".");
                else set(asset);
            }
        }
        catch (FormatException e)
        {
            Mistake(where, e.Message);
        }
    }

    private SceneObject? FindById(string id)
    {
        // The part before the first dot is an id of this file, and the rest is searched inside
        // that object. For "door.lock.key", m_ids gives "door", and TemplateIds.Find looks for
        // "lock.key" from there.
        var dot = id.IndexOf('.');
        if (dot < 0) return m_ids.GetValueOrDefault(id);
        return m_ids.TryGetValue(id[..dot], out var used) ? TemplateIds.Find(used, id[(dot + 1)..]) : null;
    }

    private void Refer(Action<object?> set, Type type, string id, XObject where)
    {
        if (FindById(id) is not { } target)
        {
            Mistake(where, $"Nothing here has the id \"{id}\".");
            return;
        }
        // A component on the object itself goes before one further down, and inactive children
        // count too. So a reference to the top of a group can find a component that only a child
        // has.
        object? found = type == typeof(SceneObject) ? target : type.IsInstanceOfType(target.Transform) ? target.Transform
            : target.GetComponent(type) ?? target.GetComponentsInChildren<Component>(includeInactive: true).Find(type.IsInstanceOfType);
        if (found == null) Mistake(where, $"The object \"{id}\" has no {type.Name}.");
        else set(found);
    }

    /// <summary>A value written as an element: a list, a map or a record.</summary>
    private void ReadInto(Action<object?> set, object? current, Type type, XElement element)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var (item, list) = (type.GetGenericArguments()[0], (IList)Activator.CreateInstance(type)!);
            foreach (var child in element.Elements()) ReadItem(list, item, child);
            set(list);
        }
        else if (MapType(type) is [var key, var item])
        {
            // Made from the member's own type, so a class derived from Dictionary stays that
            // class.
            var map = (IDictionary)Activator.CreateInstance(type)!;
            foreach (var child in element.Elements()) ReadEntry(map, key, item, child);
            set(map);
        }
        else if (typeof(IAuthoredRecord).IsAssignableFrom(type))
        {
            ReadRecord(set, current, type, element);
        }
        else
        {
            Mistake(element, $"\"{element.Name.LocalName}\" is written as an attribute.");
        }
    }

    /// <summary>
    /// A bad key drops the whole entry. A missing key is read as empty text, which is a valid
    /// string but a mistake for a number. If a key comes twice, the later assignment replaces the
    /// earlier one instead of throwing.
    /// </summary>
    private void ReadEntry(IDictionary map, Type keyType, Type item, XElement element)
    {
        object key;
        try
        {
            key = ValueParser.Parse((string?)element.Attribute("key") ?? "", keyType);
        }
        catch (FormatException e)
        {
            Mistake(element, "The key " + e.Message);
            return;
        }
        // Unlike a list, a map gets no placeholder: if the value can't be read, the key stays
        // absent.
        if (element.Attribute("value") is { } value) ReadText(v => map[key] = v, item, value.Value, value);
        else ReadInto(v => map[key] = v, null, item, element);
    }

    /// <summary>Key and value of a map or of a class made from one; null for anything else.</summary>
    private static Type[]? MapType(Type type)
    {
        // Climbs the base classes, so a class derived from a Dictionary of string and int gives
        // string and int as well.
        for (var at = type; at != null; at = at.BaseType)
        {
            if (at.IsGenericType && at.GetGenericTypeDefinition() == typeof(Dictionary<,>)) return at.GetGenericArguments();
        }
        return null;
    }

    private void ReadItem(IList list, Type item, XElement element)
    {
        if (typeof(IAuthoredRecord).IsAssignableFrom(item))
        {
            // The element names a registered class that fits the list; "item" stands for the
            // list's own type, which must not be abstract then.
            var type = ClassRegistry.Find(element.Name.LocalName, item)
                ?? (element.Name.LocalName == "item" && !item.IsAbstract ? item : null);
            if (type == null)
            {
                Mistake(element, $"There is no {item.Name} called {element.Name.LocalName}.");
                return;
            }
            var record = Activator.CreateInstance(type)!;
            FillMembers(record, element);
            list.Add(record);
            // Queued after FillMembers has queued the reference to the target, so the target is
            // set when the check runs.
            if (record is AuthoredCall call) m_references.Add(() => CheckCall(call, element));
            return;
        }
        var place = list.Add(item.IsValueType ? Activator.CreateInstance(item) : null);
        // The value may stand in the attribute or as the element's text: value="3" and a bare 3
        // between the tags give the same item.
        ReadText(v => list[place] = v, item, (string?)element.Attribute("value") ?? element.Value, element);
    }

    private void CheckCall(AuthoredCall call, XElement element)
    {
        // Finds a wrong operation while the line is still known; AuthoredCall.Invoke could only
        // log it when the event happens. Without a target there is nothing to search, and a
        // reference that failed has been reported already.
        if (call.Target != null && AuthoredCall.Find(call.Target, call.Do) == null)
        {
            Mistake(element, $"\"{call.Target.Name}\" has no operation \"{call.Do}\" to call.");
        }
    }

    private void ReadRecord(Action<object?> set, object? current, Type type, XElement element)
    {
        // Of several kinds of record, the child element names the one that is meant.
        if (element.Elements().FirstOrDefault() is { } child && !element.HasAttributes && ClassRegistry.Find(child.Name.LocalName, type) is { } kind)
        {
            // A named kind starts from a fresh record, so nothing of the current one is carried
            // over, even if it has the same class.
            var chosen = Activator.CreateInstance(kind)!;
            FillMembers(chosen, child);
            set(chosen);
            return;
        }
        if (type.IsAbstract)
        {
            Mistake(element, $"Say which kind of {type.Name} this is.");
            return;
        }
        // Keeps the existing record, so a file that uses a template can change one member and
        // leave the others as they are.
        var record = current ?? Activator.CreateInstance(type)!;
        // The calls of an event stand directly below its element, without a list element around them.
        if (record is AuthoredEvents events)
        {
            // These calls are added to the list that the record already has, so calls from a
            // template stay and run before the new ones.
            foreach (var call in element.Elements()) ReadItem(events.Calls, typeof(AuthoredCall), call);
        }
        else
        {
            FillMembers(record, element);
        }
        set(record);
    }

    /// <summary>
    /// Names must match exactly, including upper and lower case. Null lets each caller report the
    /// mistake in its own words.
    /// </summary>
    private static AuthoredMember? MemberOf(object target, string name)
    {
        foreach (var member in AuthoredMember.Of(target.GetType()))
        {
            if (member.Name == name) return member;
        }
        return null;
    }

    internal static void LogMistake(ContentException mistake) => EngineLog.Error(mistake.Message);

    /// <summary>
    /// Doesn't throw by itself, so callers must return or go on without the value.
    /// </summary>
    private void Mistake(XObject where, string reason) => Report(ContentException.At(m_file, where, reason));
}

/*
 * Picks the list of AnimatorEvents that fits an event's type, so that authored records can be
 * registered without a switch of their own. Remove mirrors Add and needs the same type and path,
 * or it looks in the wrong list.
 */
namespace AV.Q4.Client.Core.Animation.AnimEvents;

internal static class AnimatorEventsExtensions
{
    public static void Add(this AnimatorEvents events, AnimatorEventType type, string path, float time, IAnimatorEvent handler)
    {
        switch (type)
        {
            case AnimatorEventType.ON_LEAVE: events.AddLeaveEvent(path, handler); break;
            case AnimatorEventType.ON_ENTER: events.AddEnterEvent(path, handler); break;
            // The only case that uses the time.
            default: events.AddEvent(path, time, handler); break;
        }
    }

    public static void Remove(this AnimatorEvents events, AnimatorEventType type, string path, IAnimatorEvent handler)
    {
        switch (type)
        {
            case AnimatorEventType.ON_LEAVE: events.RemoveLeaveEvent(path, handler); break;
            case AnimatorEventType.ON_ENTER: events.RemoveEnterEvent(path, handler); break;
            default: events.RemoveEvent(path, handler); break;
        }
    }
}

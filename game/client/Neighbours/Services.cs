/*
 * Declares an empty class that adds no behaviour.
 */
namespace AV.Q4.Client;

[StandIn]
public sealed class IntroVideoLauncher;

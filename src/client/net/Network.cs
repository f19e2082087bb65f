namespace Qel;

/// <summary>The game's one access to its servers.</summary>
public class Network : NetworkTmpl<LoginsvClient, SocialsvClient, ActionsvClient>;
